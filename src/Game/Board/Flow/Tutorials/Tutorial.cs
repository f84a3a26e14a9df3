using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the player one thing in a level. It is made for one session, started once and finished once.</summary>
public abstract partial class Tutorial : DataAsset
{
    private const int CornerPointCount = 8;

    /// <summary>The asset's name unless another is given.</summary>
    public string AnalyticsName
    {
        get => string.IsNullOrWhiteSpace(field) ? Name : field;
        set;
    }

    /// <summary>The analytics name unless another is given.</summary>
    public string StepName
    {
        get => string.IsNullOrWhiteSpace(field) ? AnalyticsName : field;
        set;
    }

    /// <summary>Boosters don't wait for such a tutorial.</summary>
    public virtual bool IsDynamic => false;

    public GameSession Session { get; internal set; } = null!;

    public TutorialManager Manager { get; internal set; } = null!;

    public TutorialView TutorialView { get; internal set; } = null!;

    /// <summary>Whether it lets the board come to rest after the tutorial before it.</summary>
    [Designer]
    public bool WaitForStabilization { get; set; }

    [Designer]
    public bool PauseGameLoop { get; set; }

    [Designer]
    public float TimeScale { get; set; } = 1f;

    /// <summary>If above 0, whichever tutorial runs so many seconds after this one's start is finished.</summary>
    [Designer]
    public float ExitAfter { get; set; } = -1f;

    /// <summary>Unscaled seconds in which taps don't count yet.</summary>
    [Designer]
    public float TapToSkipDelay { get; set; }

    /// <summary>Whether a tap anywhere finishes it. The board takes no input meanwhile.</summary>
    [Designer]
    public bool TapToSkip { get; set; }

    [Designer]
    public bool SlowMotionAfter { get; set; }

    [Designer]
    public string Text { get; set; } = "";

    /// <summary>Anchor and pivot of the text's panel in the view.</summary>
    [Designer]
    public Vector2 TextBoxPosition { get; set; } = new(0.5f);

    [Designer]
    public float TextBoxWidth { get; set; } = 670f;

    [Designer]
    public float TextBoxHeight { get; set; } = 255f;

    [Designer]
    public float TextFontScale { get; set; } = 1f;

    [Designer]
    public Sprite? Image { get; set; }

    /// <summary>Anchor and pivot of the picture in the view.</summary>
    [Designer]
    public Vector2 ImagePosition { get; set; } = new(0.5f);

    [Designer]
    public float ImageScale { get; set; } = 1f;

    /// <summary>Stands in the world while the tutorial runs.</summary>
    [Designer]
    public PoolTemplate? Prefab { get; set; }

    [Designer]
    public Vector2 PrefabPosition { get; set; }

    [Designer]
    public float PrefabScale { get; set; } = 1f;

    public PoolObject? PrefabInstance { get; internal set; }

    [Designer]
    public bool ShowDarkOverlay { get; set; } = true;

    [Designer]
    public bool AlsoHighlightGoal { get; set; }

    [Designer]
    public bool AlsoHighlightMoves { get; set; }

    [Designer]
    public float CornerSmoothDistance { get; set; } = 0.0639714f;

    /// <summary>Whatever waits asks this before it goes on.</summary>
    protected bool IsDisposed { get; private set; }

    /// <summary>Runs when its turn has come but the board is to settle first.</summary>
    public virtual void BeginWaitForStabilization()
    {
    }

    /// <summary>A kind calls this when it has shown itself.</summary>
    public virtual void Start()
    {
        if (AlsoHighlightGoal)
            HighlightGoals();
        if (AlsoHighlightMoves)
            TutorialView.AddElement(Session.SceneDependencyContainer.Resolve<MoveCounterView>().GetMoveTextCanvas());
    }

    /// <summary>Ends it and lets the next one follow. Only the first call counts.</summary>
    public void Finish()
    {
        if (IsDisposed)
            return;
        Dispose();
        OnFinished();
        Manager.OnTutorialCompleted();
    }

    /// <summary>Gives back all that it took from the board and the screen.</summary>
    public virtual void Dispose()
    {
        IsDisposed = true;
        ReleaseHolds();
        TutorialView.Hide(hideInstant: false);
    }

    /// <summary>Doesn't run if the session ends first.</summary>
    protected virtual void OnFinished()
    {
    }

    protected void ShowContent() => ShowContent(ShowDarkOverlay);

    protected void ShowContent(bool showOverlay)
    {
        TutorialView.Show(showOverlay);
        ShowText();
        if (Image is not null)
            TutorialView.ShowImage(Image, ImagePosition, ImageScale);
        TryInstantiatePrefab();
    }

    protected void ShowText() => ShowText(Text, TextBoxPosition, TextBoxWidth, TextBoxHeight);

    protected void ShowText(string text, Vector2 position, float width, float height)
    {
        if (!string.IsNullOrEmpty(text))
            TutorialView.ShowText(text, position, width, height, TextFontScale, showPortrait: false, typeWriterAnimation: false);
    }

    protected void TryInstantiatePrefab()
    {
        if (Prefab is null)
            return;
        PrefabInstance = PrefabPool.Rent(Prefab);
        PrefabInstance.Transform.Position = new Vector3(PrefabPosition, 0f);
        PrefabInstance.Transform.LocalScale = new Vector3(PrefabScale);
    }

    protected void HighlightGoals() => TutorialView.AddElement(Session.SceneDependencyContainer.Resolve<GoalViewManager>().GetGoalContainer());

    /// <summary>Lifts the items of a cell above the dark.</summary>
    protected void HighlightSlot(int slot)
    {
        foreach (Item item in Session.BoardManager.GetSlotItems(slot))
        {
            if (Session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic))
                TutorialView.AddGraphic(item, graphic, Session);
        }
    }

    protected void HighlightEach(IEnumerable<int> slots)
    {
        foreach (int slot in slots)
            HighlightSlot(slot);
    }

    /// <summary>Cuts a window into the dark around cells that touch each other.</summary>
    protected void HighlightSlots(IEnumerable<int> slots, float vertexOffset)
    {
        bool[] map = new bool[Session.Level.SlotCount];
        foreach (int slot in slots)
            map[slot] = true;
        MeshRenderer window = TutorialView.GetHighlightMesh();
        HighlightMeshGenerationUtility.Generate(
            Session.BoardViewManager, Session.Level.Width, Session.Level.Height, map, window.Mesh, vertexOffset, CornerPointCount, CornerSmoothDistance);
        TutorialView.AddStencilElement(window);
    }

    protected int SlotOf(SlotXY cell) => cell.X + (cell.Y * Session.Level.Width);

    /// <summary>Leaves out cells that lie off the board.</summary>
    protected IEnumerable<int> SlotsOf(params IEnumerable<SlotXY> cells) =>
        cells.Where(cell => (uint)cell.X < (uint)Session.Level.Width && (uint)cell.Y < (uint)Session.Level.Height).Select(SlotOf);

    protected IEnumerable<int> SlotsWith(ChainId chain) =>
        AllSlots().Where(slot => Session.BoardManager.GetSlotItems(slot).ToArray().Any(item => item.Chain == chain.Value));

    protected IEnumerable<int> AllSlots() => Enumerable.Range(0, Session.Level.SlotCount);
}
