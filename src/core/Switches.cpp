/*
 * Copies the settings under "switches." into the members, over whatever the gate or a login had
 * changed.
 */
#include "core/Switches.h"

#include "core/Config.h"

namespace shanhe {

void Switches::configure(const Config& config) {
    newTeach = config.flag("switches.newTeach");
    // Joined with its old value, so configure can turn it on but not off. publicityShown isn't
    // touched here at all.
    skipCheckFunc = skipCheckFunc || config.flag("switches.skipCheckFunc");
    debug = config.integer("switches.debug");
    publish = config.flag("switches.publish");
    tokens = config.flag("switches.tokens");
    useJson = config.flag("switches.useJson");
    testAd = config.flag("switches.testAd");
    printCustom = config.flag("switches.printCustom");
    dumpVerbose = config.flag("switches.dumpVerbose");
    testTutorialByEnterScene = config.text("switches.testTutorialByEnterScene");
    testTutorialLevelUpBySweep = config.integer("switches.testTutorialLevelUpBySweep");
}

}  // namespace shanhe
