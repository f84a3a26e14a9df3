/*
 * Completes the headless host for framework tests: its start hook defines the named sorting layers
 * and then initialises PlayerLoopUtility.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Engine.Tests;

public sealed partial class HeadlessHost
{
    partial void OnStarted()
    {
        SortingLayers.Define(
            "Default", "MetaSprites", "Board_Underlay", "Board_Background", "Board_Default", "Board_Foreground", "Board_Overlay", "Board_Effect",
            "Board_UI", "Board_UI_Overlay", "Spare");
        PlayerLoopUtility.Initialize();
    }
}
