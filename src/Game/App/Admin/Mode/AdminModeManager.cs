using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.App.Admin;

/// <summary>Switches admin mode when a code is tapped on the screen.</summary>
public sealed class AdminModeManager : Component
{
    private const int SilentPresses = 3;

    private int m_index;

    /// <summary>Ninths of the screen, numbered row by row from the top left. Those over the board would be hit by chance in play.</summary>
    [Designer]
    public int[] AreasToTouch { get; set; } = [0, 2, 0, 2, 1, 1, 2, 0, 1];

    protected override void OnCreated() => RestoreAsync().Forget();

    protected override void OnUpdate()
    {
        InputState input = EngineHost.Current.Input;
        if (!input.PointerWentDown || AreasToTouch.Length == 0)
            return;
        if (!IsInArea(input.PointerPosition, AreasToTouch[m_index]))
        {
            m_index = 0;
            return;
        }

        if (m_index >= SilentPresses)
            NorbelVibration.VibrateDebug();
        m_index++;
        Log.Message($"AdminMode: {m_index}/{AreasToTouch.Length}");
        if (m_index < AreasToTouch.Length)
            return;
        m_index = 0;
        NorbelVibration.VibrateRepeating(VibrationPreset.DebugPreset, 3, 250);
        AdminMode.IsEnabled = !AdminMode.IsEnabled;
    }

    private static bool IsInArea(Vector2 pixel, int area)
    {
        Vector2 thirds = pixel * 3f / EngineHost.Current.View.Size;
        return MathF.Floor(thirds.X) == area % 3 && MathF.Floor(thirds.Y) == 2 - (area / 3);
    }

    private async Promise RestoreAsync()
    {
        await Promise.WaitFrames(1);
        AdminMode.IsEnabled = AdminMode.IsEnabled;
        m_index = 0;
    }
}
