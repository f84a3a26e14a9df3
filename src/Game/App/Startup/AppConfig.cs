/*
 * Keeps the frame rate in step with the configuration and changes the garbage collection mode once
 * the scenes are loaded. OnCreate subscribes to both sources, and OnLateCreate sets the first
 * rate. When the scenes are there, SettleAsync refreshes the rate.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui.Events;

namespace Tallbrook.App;

public enum DeviceQuality
{
    Unknown = 0,
    Low = 5,
    High = 10,
}

/// <summary>Settings of the whole program.</summary>
public sealed class AppConfig : Service<AppConfig>, IEventHandler<ScenesLoadedEvent>
{
    /// <summary>The last one that was asked for.</summary>
    [Designer]
    private int m_maxFrameRate = 120;

    /// <summary>Nobody rates machines.</summary>
    [PublicAPI]
    public DeviceQuality DeviceQuality => DeviceQuality.Unknown;

    public void OnEventReceived(ref ScenesLoadedEvent evt) => SettleAsync().Forget();

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.Global.AddListener(this);
        // Not invoked at once, so until the value changes the rate comes from RenderingUtility
        // alone.
        Config.AddListener<int>("target_fps", SetTargetFrameRate, invokeImmediately: false);
    }

    protected override void OnLateCreate()
    {
        base.OnLateCreate();
        RenderingUtility.UpdateTargetFrameRate();
    }

    private static async Promise SettleAsync()
    {
        await Promise.Yield();
        RenderingUtility.UpdateTargetFrameRate();
        // Comes after the loaded event and one more yield, so the loading before it runs without
        // this switch.
        GCUtility.SetManualMode(true);
    }

    private void SetTargetFrameRate(int fps)
    {
        // The field still holds the previous rate here, so it must be logged before it is
        // overwritten.
        Log.Message($"Setting target frame rate: {m_maxFrameRate} -> {fps}");
        m_maxFrameRate = fps;
        EngineHost.Current.Clock.TargetFrameRate = fps;
    }
}
