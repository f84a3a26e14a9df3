using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <content>
/// Collected items fly to their counters. An item's own graphic stays where it was until a copy of it sets out, so that items
/// can leave one after the other while the board goes on below them.
/// </content>
public sealed partial class WinConditionManager : IEventHandler<GoalItemToRewardEvent>
{
    private const float SquashStrength = 0.05f;
    private const float SquashFrequency = 10f * MathF.PI;
    private const float SquashDuration = 1f;

    private readonly Dictionary<int, GoalItemBatch> m_goalItemBatches = [];
    private readonly TweenHandle[] m_squashes = new TweenHandle[LevelV2.MaxGoals];
    private GoalAnimationData m_goalCollectData;

    /// <summary>Seconds for a flight over one cell. One over four cells takes twice as long.</summary>
    [Designer(Min = 0)]
    private float m_animDuration = 1f;

    [Designer]
    private EaseSelector m_animEase = EaseSelector.FromBuiltIn(JTEase.InQuad);

    /// <summary>How far the way bows, in cells.</summary>
    [Designer]
    private float m_flyingElementDownAmount;

    /// <summary>The item's size on its way, from 0 to 1.</summary>
    [Designer]
    private Curve m_scaleCurve = Curve.Constant(1f);

    /// <summary>Played where an item arrives.</summary>
    [Designer]
    private ParticleSystemReference? m_goalParticleSystemReference;

    /// <summary>Shakes the goal and lets it shine.</summary>
    [PublicAPI]
    public void ShowGoalVfx(ChainId chainId)
    {
        if (TryGetItemIndex(chainId, out int index))
            ShowGoalVfx(index, showShake: true, showShine: true);
        else
            EngineLog.Exception(new KeyNotFoundException($"Goal with chainId {chainId} not found"), this);
    }

    public void OnEventReceived(ref GoalItemToRewardEvent evt) => FlyAsync(Copy(evt.Batches)).Forget();

    private void ShowGoalVfx(int index, bool showShake, bool showShine)
    {
        Transform goal = m_view.GetGoalTransform(index);
        if (showShine && m_goalParticleSystemReference is not null)
            m_particles.TryPlaySystemAt(m_goalParticleSystemReference.Id, goal.Position);
        if (showShake && !m_squashes[index].IsValid)
            m_squashes[index] = goal.JTSquashAndStretch(SquashStrength, SquashFrequency, SquashDuration);
    }

    private void KillSquashes()
    {
        foreach (TweenHandle squash in m_squashes)
            squash.Kill();
    }

    /// <summary>Lets a destroyed item fly if its goal wants that.</summary>
    private bool TryCollect(Item item, int index, int destroyerId)
    {
        if (!m_targets[index].Flags.HasFlag(GoalFlags.Animated)
            || !item.Flags.ContainsAny(BoardFlags.LinkItem)
            || !Session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic))
        {
            return false;
        }

        GetBatch(item.Chain).Items.Add(new SingularGoalItem(item.Chain, item.TemplateId, item.Address.Slot, destroyerId));
        // Where its copy will lie: the burst of the item already plays.
        Session.GraphicManager.SetSorting(graphic, BoardOrder.AboveHud);
        DelayedRelease(graphic).Forget();
        DelayedActivate(item.Chain).Forget();
        return true;
    }

    /// <summary>An item that was counted before, and made anew since, flies with those after the next ones.</summary>
    private void HoldBack(Item item, int destroyerId)
    {
        if (Session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic))
            Session.GraphicManager.ReleaseGraphic(graphic);
        GetBatch(item.Chain).HeldItems.Add(new SingularGoalItem(item.Chain, item.TemplateId, item.Address.Slot, destroyerId));
    }

    private GoalItemBatch GetBatch(int chain)
    {
        if (!m_goalItemBatches.TryGetValue(chain, out GoalItemBatch? batch))
            m_goalItemBatches.Add(chain, batch = new GoalItemBatch());
        return batch;
    }

    /// <summary>What has not set out yet belongs to the session that ends.</summary>
    private void ForgetFlights()
    {
        foreach (GoalItemBatch batch in m_goalItemBatches.Values)
            batch.Clear();
    }

    private async Promise DelayedRelease(GraphicHandle handle)
    {
        GameSession session = Session;
        if (await session.WaitAsync(m_goalCollectData.FirstSpawnItemDelay) && await session.NextFrameAsync())
            session.GraphicManager.ReleaseGraphic(handle);
    }

    /// <summary>Lets the items fly together that were destroyed in one frame. The first call takes them all.</summary>
    private async Promise DelayedActivate(int chain)
    {
        GameSession session = Session;
        if (!await session.NextFrameAsync())
            return;
        GoalItemBatch batch = GetBatch(chain);
        if (batch.Items.Count == 0)
            return;
        List<SingularGoalItem> items = Copy(batch.Items);
        batch.Items.Clear();
        if (await session.WaitAsync(FlyAsync(items)))
            batch.ReleaseHeldItems();
    }

    /// <summary>The list belongs to whoever sends it, and the flight takes longer than the event.</summary>
    private static List<SingularGoalItem> Copy(List<SingularGoalItem> source)
    {
        List<SingularGoalItem> items = Pool<List<SingularGoalItem>>.Shared.Get();
        items.AddRange(source);
        return items;
    }

    /// <param name="items">A copy, which goes back to its pool.</param>
    private async Promise FlyAsync(List<SingularGoalItem> items)
    {
        try
        {
            await CreateFakeItem(items);
        }
        finally
        {
            items.Clear();
            Pool<List<SingularGoalItem>>.Shared.Release(items);
        }
    }

    /// <summary>Puts copies of the items where they were and lets them fly one after the other.</summary>
    private async Promise CreateFakeItem(List<SingularGoalItem> itemBatch)
    {
        if (itemBatch.Count == 0 || !HasSlotForGoal(itemBatch[0].ChainId))
            return;
        GameSession session = Session;
        List<GraphicHandle> copies = Pool<List<GraphicHandle>>.Shared.Get();
        session.CompletionManager.AddBlocker(this);
        try
        {
            foreach (SingularGoalItem item in itemBatch)
                copies.Add(CreateCopy(item));
            if (!await session.WaitAsync(m_goalCollectData.FirstSpawnItemDelay))
                return;
            for (int i = 0; i < copies.Count; i++)
            {
                if (!copies[i].IsValid)
                    continue;
                session.GraphicManager.BringToFront(copies[i]);
                AnimateGoal(copies[i], itemBatch[i].ChainId);
                if (itemBatch[i].DestroyerId != BombDamageDealer.DestroyerId && !await session.WaitAsync(m_goalCollectData.PerItemSpawnDelay))
                    return;
            }
        }
        finally
        {
            copies.Clear();
            Pool<List<GraphicHandle>>.Shared.Release(copies);
            if (session.IsCurrent)
                session.CompletionManager.RemoveBlocker(this);
        }
    }

    private GraphicHandle CreateCopy(SingularGoalItem item)
    {
        GraphicManager graphics = Session.GraphicManager;
        graphics.CreateItemGraphic(item.SlotIndex, GetItemTemplate(item.TemplateId), out GraphicHandle copy);
        return copy;
    }

    /// <summary>Counts an item and lets its graphic fly. Items that went together may be more than the goal still needs.</summary>
    private void AnimateGoal(GraphicHandle gHandle, int chainId)
    {
        if (m_hasFailed || m_areConditionsDone || !TryGetItemIndex(chainId, out int index))
        {
            Session.GraphicManager.ReleaseGraphic(gHandle);
        }
        else if (m_targets[index].Flags.HasFlag(GoalFlags.Animated))
        {
            m_counters[index]--;
            AnimateTowardsCounter(gHandle, index, showShake: true, showShine: true).Forget();
        }
        else
        {
            Session.GraphicManager.ReleaseGraphic(gHandle);
            Count(index, showShine: false);
        }
    }

    /// <summary>Lets the graphic fly to its goal and shows there how many are left. The level stays open meanwhile.</summary>
    private async Promise AnimateTowardsCounter(GraphicHandle gHandle, int index, bool showShake, bool showShine)
    {
        GameSession session = Session;
        PoolObject shadow = PrefabPool.Rent(ShadowController.Template);
        session.CompletionManager.AddBlocker(this);
        try
        {
            if (!await session.WaitAsync(Fly(gHandle, index, (ShadowController)shadow.CustomReference!)))
                return;
        }
        finally
        {
            if (session.IsCurrent)
            {
                PrefabPool.ReturnInstance(shadow, showErrors: true);
                session.GraphicManager.ReleaseGraphic(gHandle);
                session.CompletionManager.RemoveBlocker(this);
            }
        }

        ShowCounter(index);
        session.EventManager.SendEvent(new GoalReachedUITargetEvent());
        ShowGoalVfx(index, showShake, showShine);
        CheckAllConditions();
    }

    /// <summary>The tweens end with the graphic.</summary>
    private TweenHandle Fly(GraphicHandle gHandle, int index, ShadowController shadow)
    {
        GraphicManager graphics = Session.GraphicManager;
        graphics.SetSorting(gHandle, BoardOrder.AboveHud);
        ref Graphic graphic = ref graphics.GetGraphic(gHandle);
        Transform flyer = graphic.Transform!;
        shadow.SetTarget(flyer);
        shadow.FadeInAsync().Forget();
        if (graphic.Target is SpriteMeshRenderer renderer)
        {
            renderer.SetMaskMode(MaskMode.None, default);
            shadow.UpdateSprite(renderer.Sprite);
        }

        Vector3 start = graphic.Position with { Z = 0f };
        Vector3 end = m_view.GetPosition(index) with { Z = 0f };
        float duration = m_animDuration * MathF.Sqrt(Vector3.Distance(start, end));
        ContextParams context = new(flyer, shadow, m_scaleCurve);
        context.SetRawData(flyer.LocalScale);
        graphic.CustomTweenHandle = Session.TweenManager.Add(
            Vector4.Zero, Vector4.One, duration, JTEase.Linear, JTInterpolation.Lerp, context, static (in cp, in _, _, current) =>
            {
                ((Transform)cp.Context1!).LocalScale = cp.GetRawData<Vector3>() * ((Curve)cp.Context3!).Evaluate(current.X);
                ((ShadowController)cp.Context2!).Percentage = current.X;
            });
        // Ways to the left and to the right mirror each other.
        Vector3 axis = start.X <= end.X ? Vector3.UnitZ : -Vector3.UnitZ;
        SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(start, end, m_flyingElementDownAmount, axis);
        return graphic.PositionTweenHandle = flyer.JTPathSimple(path, duration, m_animEase);
    }
}
