using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Jelly never breaks: it spreads with what touches it, and its goal counts the cells that are still bare.</summary>
public sealed partial class JellyObstacleController : CompositeItemController<JellyObstacleController>, IObstacleHoldings
{
    private const float SpreadSeconds = 0.25f;

    private readonly Dictionary<int, GraphicHandle> m_handles = [];

    /// <summary>Null for the usual one.</summary>
    [Designer]
    private Material? m_jellyMaterial;

    [Designer]
    private Sprite m_jellySprite = null!;

    [Designer]
    private ItemChain m_jellyChain = null!;

    /// <summary>Any other obstacle keeps its cell bare, which is logged.</summary>
    [Designer]
    private ItemChain[] m_obstacleChainsToPlaceUnder = [];

    /// <summary>Laid into a cell that has been covered.</summary>
    [Designer]
    private ItemTemplate m_jellyTemplate = null!;

    [Designer]
    private ParticleSystemReference? m_spreadParticle;

    [Designer]
    private AudioClip? m_spreadAudioClip;

    /// <summary>The bare cells. The level's own jelly takes it below 0 until they have been counted.</summary>
    private int m_requiredJellyCount;

    private bool m_hasInitied;

    /// <summary>Many cells that are covered at once sound like one.</summary>
    private int m_lastSoundStep;

    public int GraphicCount => m_handles.Count;

    private bool IsSpreading => m_requiredJellyCount >= 1;

    public override void InitItem(Item item)
    {
        if (!m_hasInitied)
            CreateJellyGraphic(item.Address.Slot);
    }

    public override void HandleDamage(Item item)
    {
    }

    public bool IsJellyCell(int cell) => m_handles.ContainsKey(cell);

    public bool IsJellyCell(int x, int y) => IsJellyCell(x + (y * Width));

    /// <summary>Covers the cell, unless something in it is in the way.</summary>
    public void CreateJellyGraphic(int cell) => CreateJellyGraphic(cell, cell, forceToFill: true);

    /// <summary>Covers the cell if what comes from the origin has crossed jelly on its way.</summary>
    public void CreateJellyGraphic(int origin, int cell, bool forceToFill)
    {
        // The cell before this one may have ended the session.
        if (Session is null || !CanCover(cell))
            return;
        ToXY(origin, out int originX, out int originY);
        ToXY(cell, out int x, out int y);
        if (forceToFill || CheckStraightConnection(originX, x, originY, y) || CheckCrossConnection(originX, x, originY, y))
            Cover(cell);
    }

    /// <summary>Whether two cells of a row or column have jelly between them or in them.</summary>
    public bool CheckStraightConnection(int originX, int cellX, int originY, int cellY) => (originX == cellX, originY == cellY) switch
    {
        (false, true) => HasHorizontalConnection(cellY, Math.Min(originX, cellX), Math.Max(originX, cellX)),
        (true, false) => HasVerticalConnection(cellX, Math.Min(originY, cellY), Math.Max(originY, cellY)),
        _ => false,
    };

    /// <summary>For cells on no line through the origin: whether its row or column has jelly one step short of them.</summary>
    public bool CheckCrossConnection(int originX, int cellX, int originY, int cellY)
    {
        (int columns, int rows) = (cellX - originX, cellY - originY);
        return columns != 0 && rows != 0 && Math.Abs(columns) != Math.Abs(rows)
            && (IsJellyCell(cellX - Math.Sign(columns), originY) || IsJellyCell(originX, cellY - Math.Sign(rows)));
    }

    public bool HasHorizontalConnection(int y, int startX, int endX) => HasJelly(startX + (y * Width), endX + (y * Width), step: 1);

    public bool HasVerticalConnection(int x, int startY, int endY) => HasJelly(x + (startY * Width), x + (endY * Width), step: Width);

    public void UpdateGoalCounter()
    {
        WinConditionManager goals = Session.WinConditionManager;
        goals.GetCounter(goals.GetOrAllocateIndex(m_jellyChain.Guid, GoalFlags.None)) = m_requiredJellyCount;
        goals.UpdateGoalView();
        goals.OnGoalAdded();
    }

    public void TryCompleteGoal() => Session.WinConditionManager.TryCompleteGoal(m_jellyChain.Guid);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_handles.Clear();
        m_lastPriorities.Clear();
        m_zeplinTargets.Clear();
    }

    private static bool IsNotMovable(Item item) => item.Template.TryGetComponent<NotMovable>(out _);

    private bool HasJelly(int first, int last, int step)
    {
        for (int cell = first; cell <= last; cell += step)
        {
            if (IsJellyCell(cell))
                return true;
        }

        return false;
    }

    private bool AnyJellyCell(ReadOnlySpan<int> cells)
    {
        foreach (int cell in cells)
        {
            if (IsJellyCell(cell))
                return true;
        }

        return false;
    }

    private bool CanCover(int cell)
    {
        if (IsJellyCell(cell) || !Session.BoardManager.GetSlotEnabled(cell))
            return false;
        foreach (Item item in Session.BoardManager.GetSlotItems(cell))
        {
            if (IsNotMovable(item))
                return false;
            if (item.Flags.ContainsAny(BoardFlags.Obstacle) && !CanLieUnder(item.Chain))
            {
                EngineLog.Error("1", this);
                return false;
            }
        }

        return true;
    }

    private bool CanLieUnder(int chainId) => Array.Exists(m_obstacleChainsToPlaceUnder, chain => chain.Guid == chainId);

    private void Cover(int cell)
    {
        if (!Session.BoardManager.TryGetItem(cell, Layer.Background, out _))
            Session.ItemManager.CreateItemWithoutNotify(m_jellyTemplate, new ItemAddress(cell, Layer.Background));
        m_handles[cell] = Draw(cell);
        if (m_hasInitied)
            ShowSpread(cell);
        m_requiredJellyCount--;
        TryCompleteGoal();
    }

    private GraphicHandle Draw(int cell)
    {
        ref Graphic graphic = ref Session.GetSystem<StaticSpriteGraphicController>()!
            .CreateGraphic(m_jellySprite, size: 1, 1f, usesShadow: false, out GraphicHandle handle);
        graphic.BaseSortingLayerValue = SortingUtility.LayerIdToIndex(SortingUtility.BoardBackground);
        ((SpriteMeshRenderer)graphic.Target!).TemplateMaterial = m_jellyMaterial;
        Session.GraphicManager.SetPosition(handle, Session.BoardViewManager.GetSlotWorldPosition(cell), updateNow: true);
        Session.GraphicManager.UpdateSorting(handle);
        return handle;
    }

    private void ShowSpread(int cell)
    {
        Session.GraphicManager.SetScale(m_handles[cell], new Vector2(0.3f), updateNow: true);
        Session.GraphicManager.AnimateScale(m_handles[cell], Vector2.One, SpreadSeconds, JTEase.OutBack);
        Session.PlayEffect(m_spreadParticle, Session.BoardViewManager.GetSlotWorldPosition(cell));
        if (m_lastSoundStep != Session.FixedLoop.CurrentStep)
            Session.AudioManager.QueueAudio(m_spreadAudioClip);
        m_lastSoundStep = Session.FixedLoop.CurrentStep;
    }
}
