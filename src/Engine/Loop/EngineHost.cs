using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Loop;

/// <summary>
/// The running engine. Window and tests call the same <see cref="Step"/>. One host runs at a time, on the thread that
/// created it.
/// </summary>
public sealed class EngineHost : IDisposable
{
    private static EngineHost? s_current;

    /// <param name="device">Without one, drawing is only recorded.</param>
    public EngineHost(IPlatform platform, TimeProvider time, IGraphicsDevice? device = null)
    {
        if (s_current is not null)
            throw new InvalidOperationException("An engine host is running already.");
        s_current = this;
        Platform = platform;
        Clock = new Clock(time);
        Data = new DesignerData(Assets);
        Assets.Register<DataAsset>(Data);
        Audio = new AudioSystem(Clock);
        World = new World(Clock);
        View.Resize(720, 1280);
        Display = new Display(View, device ?? new RecordingDevice());
        Ui = new UiSystem(Input);
        SynchronizationContext.SetSynchronizationContext(MainThread);
        Assets.HasPictures = device is not null;
        Assets.Register<Sprite>(new SpriteLoader(Assets));
        AnimationFiles.Register(Assets);
        Loop.Stages =
        [
            new LoopStage(typeof(EngineStages.Begin), Clock.Step,
            [
                new LoopStage(typeof(InputState), Input.Step),
                new LoopStage(typeof(AssetStore), Assets.Step),
                new LoopStage(typeof(AudioSystem), Audio.Step),
            ]),
            new LoopStage(typeof(EngineStages.Update), Stages:
            [
                new LoopStage(typeof(UiSystem), Ui.HandlePointer),
                new LoopStage(typeof(World), World.Update),
                new LoopStage(typeof(MainThreadQueue), MainThread.Drain),
            ]),
            new LoopStage(typeof(EngineStages.LateUpdate), World.LateUpdate),
            new LoopStage(typeof(EngineStages.Finish), World.DestroyDoomed, Stages:
            [
                new LoopStage(typeof(UiLayout), Ui.Arrange),
                new LoopStage(typeof(Display), Display.Draw),
            ]),
        ];
    }

    /// <exception cref="InvalidOperationException">No host is running.</exception>
    public static EngineHost Current => s_current ?? throw new InvalidOperationException("No engine host is running.");

    public static bool IsRunning => s_current is not null;

    /// <summary>Raised once when the program ends in order, before anything is destroyed.</summary>
    public event Action? Quitting;

    public IPlatform Platform { get; }

    public Clock Clock { get; }

    public FrameLoop Loop { get; } = new();

    public MainThreadQueue MainThread { get; } = new();

    public InputState Input { get; } = new();

    public World World { get; }

    public AssetStore Assets { get; } = new(Path.Combine(AppContext.BaseDirectory, "content"));

    public DesignerData Data { get; }

    public AudioSystem Audio { get; }

    public GameView View { get; } = new();

    public Display Display { get; }

    public UiSystem Ui { get; }

    /// <summary>True from the start of <see cref="Quitting"/> on, so that hooks can stay silent.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Runs one frame.</summary>
    public void Step() => Loop.RunFrame();

    public void Dispose()
    {
        if (s_current != this)
            return;
        IsQuitting = true;
        foreach (Delegate handler in Quitting?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action)handler)();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }

        World.UnloadAll();
        Audio.Dispose();
        Display.Device.Dispose();
        SynchronizationContext.SetSynchronizationContext(null);
        s_current = null;
    }
}
