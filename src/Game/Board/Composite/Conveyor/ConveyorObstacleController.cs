using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Composite;

/// <summary>Each hit takes a case off its belt and lets it fly to the goal. The belt bursts when it is empty.</summary>
public sealed class ConveyorObstacleController :
    SlotGroupController<ConveyorObstacleController, ConveyorObstacleGroup>,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<MoveUsedEvent>
{
    private const float WidestDetour = 0.75f;
    private const float FlightSeconds = 0.65f;
    private const float DestroyDelaySeconds = 0.375f;

    private static readonly int s_collect = AnimatorHash.Of("collect");

    [Designer]
    private RuleTile m_ruleTile = null!;

    [Designer]
    private Layer m_layer;

    /// <summary>Lies in each cell of a belt.</summary>
    [Designer]
    private PoolTemplate m_caseHolderObject = null!;

    /// <summary>The seconds before a taken case sets out.</summary>
    [Designer(Min = 0)]
    private float m_collectDelay = 0.35f;

    /// <summary>Data may set it, but nothing depends on it.</summary>
    [Designer]
    private float m_stateSwitchDelay = 0.2f;

    private bool m_polling;

    /// <summary>For cases that fly, and for those on a closed belt.</summary>
    [Designer]
    public Material NonMaskableMaterial { get; set; } = SpriteRenderer.DefaultMaterial;

    /// <summary>For the cases on an open belt, which are seen through its masks only.</summary>
    [Designer]
    public Material MaskableMaterial { get; set; } = ConveyorLook.CreateMaskable();

    [Designer]
    public Material MaskMaterial { get; set; } = ConveyorLook.CreateMask();

    // Data may set these, but nothing depends on them: the cases keep their cells.
    [Designer]
    public PoolTemplate? ConveyorItemPrefab { get; set; }

    [Designer]
    public float AnimationDuration { get; set; } = 0.2f;

    [Designer]
    public JTEase AnimationEase { get; set; }

    [PublicAPI]
    public float StateSwitchDelay => m_stateSwitchDelay;

    public static void SetMaterials(PoolObject graphic, Material material)
    {
        foreach (Renderer renderer in graphic.GetReferences<Renderer>())
            renderer.Material = material;
    }

    public void SetMaskableMaterials(PoolObject graphic) => SetMaterials(graphic, MaskableMaterial);

    public void SetNonMaskableMaterials(PoolObject graphic) => SetMaterials(graphic, NonMaskableMaterial);

    [PublicAPI]
    public void CalculateCoordinatesOfIndex(int index, List<Vector2Int> positionList) => positionList.Add(ToCoord(index));

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializationCompletedEvent>(this, Priority.Low);
        eventManager.AddListener<MoveUsedEvent>(this);
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        InitializeGroups();
        foreach (ConveyorObstacleGroup belt in Groups)
        {
            belt.CacheInitialSlotOrder();
            belt.BuildMask(MaskMaterial);
            belt.Draw(m_ruleTile, m_layer, m_caseHolderObject);
            belt.UpdateMaterials(MaskableMaterial, NonMaskableMaterial);
        }
    }

    public void OnEventReceived(ref MoveUsedEvent evt)
    {
        if (HasItems)
            PollSwitchAsync().Forget();
    }

    public void DestroyGroup(ConveyorObstacleGroup belt)
    {
        if (Groups.Contains(belt))
            PlayBurst(belt);
        Remove(belt);
    }

    protected override ConveyorObstacleGroup CreateGroup(Item first) =>
        new(Session, first.Chain, Session.ItemManager.GetComponent<ConveyorObstacleData>(first).Value.IsClockwise);

    protected override void TakeOut(Item item, ConveyorObstacleGroup group)
    {
        CollectGoal(new GoalFlight(Session, group.Chain, ReplaceByPlaceholder(item, group)), GetGoalPosition(group.Chain));
        if (group.IsEmpty)
            DestroyGroupDelayed(group, DestroyDelaySeconds).Forget();
        else
            group.PlayDamageAnimation();
    }

    private void CollectGoal(GoalFlight flight, Vector3 target)
    {
        if (!ObstacleGraphics.TryGet(flight.Graphic, out SkeletalAnimatorHelper? suitcase))
        {
            flight.Dispose();
            return;
        }

        suitcase.Animator.SetTrigger(s_collect);
        SetNonMaskableMaterials(suitcase.PoolObject!);
        suitcase.SetSorting(BoardOrder.Lifted.LayerId, BoardOrder.Lifted.OrderInLayer);
        Session.GraphicManager.Lock(flight.Graphic);
        SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(
            suitcase.Transform.Position, target, Session.Random.GetFloat(-WidestDetour, WidestDetour), -Vector3.UnitZ);
        // As the graphic's own tween it ends with the session.
        Session.GraphicManager.GetGraphic(flight.Graphic).CustomTweenHandle = suitcase.Transform.JTPathSimple(path, FlightSeconds)
            .SetDelay(m_collectDelay)
            .OnCompleted(flight, landed => OnItemMovedToGoal(landed, suitcase.PoolObject!));
    }

    private void OnItemMovedToGoal(GoalFlight flight, PoolObject suitcase)
    {
        SetMaskableMaterials(suitcase);
        flight.Dispose();
    }

    private async Promise DestroyGroupDelayed(ConveyorObstacleGroup belt, float seconds)
    {
        GameSession session = Session;
        // The board isn't at rest while cells are about to open.
        using DisposableInstability instability = session.StabilityManager.AddInstability(belt);
        if (await session.WaitAsync(seconds))
            DestroyGroup(belt);
    }

    /// <summary>Waits for the board to rest after a move, once for all moves made meanwhile. The cases keep their cells then.</summary>
    private async Promise PollSwitchAsync()
    {
        if (m_polling)
            return;
        m_polling = true;
        if (await SettleCycle.WaitAsync(Session))
            m_polling = false;
    }
}
