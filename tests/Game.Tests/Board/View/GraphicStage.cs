/*
 * Builds an engine host without a display, a board scene with its pools and a game mode with its
 * systems, so that graphics can be tested without play. The constructor prepares this once and
 * starts a first session; StartSession replaces it with a board of another size. AddItem and
 * AddGraphic fill slots, and Play advances the host by whole frames. The stage is also a log sink:
 * it collects warnings and errors, and Dispose fails the test if any are left or a sprite renderer
 * is still in use.
 */
using System.Reflection;
using Tallbrook.Analytics;
using Tallbrook.App;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Game.Tests.Board.View;

/// <summary>A session without play: items stand on the board and have their graphics, and nothing moves them.</summary>
public sealed class GraphicStage : IDisposable, ILogSink
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly List<string> m_errors = [];
    private readonly EngineHost m_host;
    private readonly GameModeAsset m_mode;

    public GraphicStage()
    {
        // The sink is registered before the host exists, so warnings during startup are collected
        // too.
        EngineLog.AddSink(this);
        m_host = new EngineHost(new HeadlessPlatform(m_folder.FullName));
        TallbrookGame.Start(m_host, "gallery/text");
        // The camera and the pools are set up before the first session starts at the end of the
        // constructor.
        SceneObject scene = new("Board");
        scene.AddComponent<Camera>();
        scene.AddComponent<CameraTag>(tag => tag.CameraId = "Board");
        scene.AddComponent<BoardViewManager>();
        scene.AddComponent<SpriteRendererPool>(pool => pool.Capacity = 128);
        scene.AddComponent<TextPool>(pool => pool.Capacity = 4);
        scene.AddComponent<TilemapPool>(pool => pool.Capacity = 4);
        m_mode = new GameModeAsset
        {
            SystemCollection = new SystemCollectionSO
            {
                Systems =
                [
                    new BoardEventManager(), new BoardManager(), new BoardStabilityManager(), new ItemManager(), new WinConditionManager(), new MoveCounter(),
                    new LevelCompletionManager(), new LinkDamageManager(), new GraphicManager(), new GravityManager(), new SlotRenderer(), new InputManager(),
                    new DeterministicRandom(), new BoardCameraManager(), new TimeManager(), new AudioManager(), new AnalyticsObserver(),
                    new DynamicDifficultyManager(), new TutorialManager(), new StaticSpriteGraphicController(), new MergeItemGraphicController(),
                    new RuleTileGraphicController(), new TextGraphicController(), new PrefabGraphicController(),
                ],
            },
        };
        // The database field is private and has to be set by name. If it is renamed, GetField
        // returns null and the constructor throws.
        typeof(GameModeAsset).GetField("m_itemDatabase", BindingFlags.Instance | BindingFlags.NonPublic)!
            .SetValue(m_mode, m_host.Assets.Get<ItemDatabase>("items/board"));
        StartSession(5, 4);
    }

    public GameSession Session { get; private set; } = null!;

    public GraphicManager Graphics => Session.GraphicManager;

    public void StartSession(int width, int height)
    {
        // The first call comes from the constructor, when there is no session yet; later calls end
        // the old one before its successor starts.
        Session?.Dispose(false);
        // The shape needs one entry for each cell, so its length follows from width and height.
        LevelV2 level = new() { Width = width, Height = height, Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, width * height)] };
        Session = new GameSession(new SessionConfigAsset(), m_mode, level, GameSessionTriggerType.PlayTest);
        Session.Initialize();
        // Initialize has registered this listener, so it can only be removed afterwards. Without
        // it, board updates no longer reach the stability manager.
        Session.EventManager.RemoveListener<BoardUpdateEvent>(Session.StabilityManager);
        Graphics.InitializeGraphics();
    }

    public ItemTemplate GetTemplate(string name) => m_host.Assets.Get<ItemTemplate>("items/" + name);

    /// <summary>Makes an item that shows at full size at once.</summary>
    public Item AddItem(int slot, string template = "colors/blue") =>
        Session.ItemManager.CreateItem(GetTemplate(template), new ItemAddress(slot, Layer.Default), isInternal: true);

    public GraphicHandle AddGraphic(int slot) => Graphics.GetOwnedHandle(AddItem(slot));

    public void Play(float seconds)
    {
        // Seconds become frames at 60 a second, so 0.1 gives 6. Rounding comes before the cast,
        // which would otherwise cut a product just below a whole number down by a frame.
        for (int frames = (int)MathF.Round(seconds * 60f); frames > 0; frames--)
        {
            m_host.Platform.WaitForFrame(m_host);
            m_host.Step();
        }
    }

    /// <summary>Takes the errors logged so far. Those that a test leaves fail it.</summary>
    public List<string> TakeErrors()
    {
        // The caller gets a copy, since the collecting list is emptied right after.
        List<string> errors = [.. m_errors];
        m_errors.Clear();
        return errors;
    }

    public void Write(in LogEntry entry)
    {
        // Warnings count as errors here; entries below that level are dropped.
        if (entry.Level >= LogLevel.Warning)
            m_errors.Add(entry.ToString());
    }

    public void Dispose()
    {
        // The session goes first so that it can give its renderers back. The search for those left
        // over needs the world, so it has to run before the host is disposed.
        Session.Dispose(false);
        List<SpriteMeshRenderer> inUse = [];
        m_host.World.FindAll(inUse);
        m_host.Dispose();
        // The sink stays until the host is gone, so warnings during shutdown still count.
        EngineLog.RemoveSink(this);
        m_folder.Delete(recursive: true);
        // The assertions come last, so a failure can't leave the host, the sink or the temporary
        // folder behind.
        Assert.Empty(inUse);
        if (TakeErrors() is [string first, ..])
            Assert.Fail(first);
    }
}
