/*
 * Fires a laser at each item of one chain and replaces those items with the first item of another
 * chain. PlayLaserAnimations keeps the timetable, while the flights, effects and swaps run beside
 * it as forgotten promises. They meet in the Target objects: a flight stores the tweens of the
 * item it hit there, and the timetable stops them right before SwitchItems. Items can vanish
 * during the waits, so their validity is checked again after them.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <content>What comes out of the cauldron, and what it does to the items.</content>
public sealed partial class PowerUp_Cauldron
{
    private const int LaserSamples = 64;
    private const float WobbleDegrees = 2.5f;
    /// <summary>
    /// One swing from side to side; there and back takes 0.2 seconds.
    /// </summary>
    private const float WobbleSeconds = 0.1f;
    private const float ShakeStrength = 0.02f;
    private const float ShakePeriod = 0.025f;
    private const float ShakeSeconds = 0.25f;

    /// <summary>
    /// Has to carry a ParticleSystem reference and a sorting group, since
    /// PlayLaserAnimationForTarget relies on both.
    /// </summary>
    [Designer]
    private PoolTemplate m_laserTemplate = null!;

    /// <summary>Its instances go back to their pool by themselves.</summary>
    [Designer]
    private PoolTemplate m_laserHitFXTemplate = null!;

    [Designer]
    private ParticleSystemReference m_laserHitPop = null!;

    /// <summary>
    /// Counted from the landing effect, which comes m_particleDelay before the swap. At 0 the pop
    /// comes with the landing effect; from 0.2 on, by default, not before the new item.
    /// </summary>
    [Designer(Min = 0)]
    private float m_popParticleDelay;

    /// <summary>The effects come so long before the new items.</summary>
    [Designer(Min = 0)]
    private float m_particleDelay = 0.2f;

    [Designer]
    private float m_newItemScale = 0.6f;

    [Designer(Min = 0)]
    private float m_newItemScaleDuration = 0.2f;

    /// <summary>New items can't be matched meanwhile.</summary>
    [Designer(Min = 0)]
    private float m_newItemGlowDuration = 1f;

    /// <summary>From the middle of the board's width, like the cauldron.</summary>
    [Designer]
    private Vector3 m_laserStartPosition;

    /// <summary>
    /// With the defaults the lasers start at 1.2 seconds and land at 1.6, the landing effects come
    /// at 2.9 and the new items at 3.1.
    /// </summary>
    [Designer(Min = 0)]
    private float m_laserAnimationsStartDelay = 1.2f;

    /// <summary>
    /// Sets both the flight and the wait in PlayLaserAnimations, so the swap moves along when it
    /// changes.
    /// </summary>
    [Designer(Min = 0)]
    private float m_laserDuration = 0.4f;

    [Designer(Min = 0)]
    private float m_releaseAfterReachTargetDelay = 1.5f;

    /// <summary>From the arrival of the lasers to the new items.</summary>
    [Designer(Min = 0)]
    private float m_itemCreateDelay = 1.5f;

    // Where a laser heads for at first, and how far it swings out then.
    [Designer]
    private float m_downPositionHorizontalOffsetMin = -1.5f;

    /// <summary>
    /// With both bounds negative, a laser first leans to the left, whichever side its target is on.
    /// </summary>
    [Designer]
    private float m_downPositionHorizontalOffsetMax = -0.5f;

    [Designer]
    private float m_verticalOffsetMin = -3.75f;

    [Designer]
    private float m_verticalOffsetMax = -4.25f;

    /// <summary>
    /// Negative because GetLaserPath subtracts it; a positive value would swing the laser away from
    /// its target's side.
    /// </summary>
    [Designer]
    private float m_horizontalOffsetMin = -2.75f;

    [Designer]
    private float m_horizontalOffsetMax = -3.25f;

    /// <summary>
    /// The bounds may come in either order, as with -3.75 and -4.25, because this interpolates and
    /// doesn't ask for a sorted range.
    /// </summary>
    private static float Between(float min, float max) => float.Lerp(min, max, Chance.Shared.NextSingle());

    private async Promise PlayLaserAnimations(int chainId, int secondCommonChainId)
    {
        if (!await WaitAsync(m_laserAnimationsStartDelay))
            return;

        // Searched after the start delay, so items that came or went during it are accounted for.
        Target[] targets = FindTargets(chainId);
        using DisposablePreventChainEnterPipeAction noPipes = Session.GravityManager.PreventChainEnterPipe(chainId);
        foreach (Target target in targets)
            PlayLaserAnimationForTarget(target).Forget();
        // Announced at launch, by default 0.4 + 1.5 = 1.9 seconds before the items are switched.
        for (int i = targets.Length - 1; i >= 0; i--)
            AnnounceDamage(targets[i].Item.Address.Slot);
        // By default 0.4 + 1.5 - 0.2 = 1.7 seconds. m_particleDelay must not exceed the sum of the
        // other two, or the wait turns negative.
        if (!await WaitAsync(m_laserDuration + m_itemCreateDelay - m_particleDelay))
            return;

        // The slot is read again, because an item can still move until its laser lands and adds
        // DisableSlotFall.
        foreach (Target target in targets.Where(static target => target.Item.IsValid))
            PlayLandingParticle(GetPosition(target.Item.Address.Slot)).Forget();
        if (!await WaitAsync(m_particleDelay))
            return;

        ItemTemplate template = Session.ItemDatabase.GetFirstOfChain(secondCommonChainId);
        foreach (Target target in targets)
        {
            // Has to come before SwitchItems, which gives the graphic back while the tweens would
            // still be moving its object.
            target.Unrest.Stop();
            if (target.Item.IsValid)
                SwitchItems(target.Item, template).Forget();
        }
    }

    private Target[] FindTargets(int chainId)
    {
        using UList<Item> items = new(Session.Level.SlotCount, Allocator.Temp);
        ItemUtility.GetAllItemsWithChain(Session.BoardManager, Layer.Default, BoardFlags.LinkItem, chainId, items);
        items.AsSpan().Shuffle();
        // Made into an array at once: the list is disposed on return, and the caller's loops must
        // see the same Target objects, as these carry the Unrest.
        return [.. items.AsSpan().ToArray().Select(static item => new Target(item))];
    }

    private async Promise PlayLaserAnimationForTarget(Target target)
    {
        GraphicManager graphics = Session.GraphicManager;
        // Without a graphic no laser flies, but the item is still switched, since the caller asks
        // only whether the item is valid.
        if (!graphics.TryGetOwnedHandle(target.Item, out GraphicHandle graphic))
            return;

        PoolObject laser = PrefabPool.Rent(m_laserTemplate);
        ParticleSystem sparks = laser.GetReference<ParticleSystem>()!;
        laser.SelfSortingGroup!.SortingLayer = SortingUtility.BoardUIOverlay;
        laser.Transform.Position = BoardMiddle + m_laserStartPosition;
        // A pooled system may still hold particles from its last flight.
        sparks.Clear();
        sparks.Play();
        if (!await WaitAsync(FlyLaser(laser.Transform, graphics.GetPosition(graphic))))
            return;

        // Comes before the check of the target, so the laser goes back to the pool even if the
        // item vanished during the flight.
        laser.Release(m_releaseAfterReachTargetDelay);
        if (!target.Item.IsValid || !graphic.IsValid)
            return;
        // Holds the item in its slot until SwitchItems destroys it.
        target.Item.AddFlags(BoardFlags.DisableSlotFall);
        target.Unrest = Excite(graphic);
    }

    /// <summary>Its upper end points where it flies.</summary>
    private TweenHandle FlyLaser(Transform laser, Vector3 end) => Track(TweenPathUtility.JTPath(
        GetLaserPath(laser.Position, end), m_laserDuration, JTEase.Linear, new ContextParams(laser),
        static (in cp, in _, _, current) =>
        {
            Transform node = (Transform)cp.Context1!;
            // The direction comes from the step, so it is taken before the node moves. A step of
            // (0, 1) gives 0 degrees and (1, 0) gives -90. A zero step has no direction and would
            // turn the laser upright, so the last rotation is kept.
            Vector3 step = current.ToVector3() - node.Position;
            node.Position += step;
            if (step != Vector3.Zero)
                node.Rotation = Rotations.FromDegrees(float.RadiansToDegrees(MathF.Atan2(-step.X, step.Y)));
        },
        start: 0f, end: 1f, disposePathOnKill: true));

    private TweenPathData GetLaserPath(Vector3 start, Vector3 end)
    {
        // For a target to the right the sign is 1, and a swing of -3 puts the third control point
        // at start.X + 3; to the left it is start.X - 3. Straight below, the sign is 0 and that
        // point falls on the start.
        float swing = Between(m_horizontalOffsetMin, m_horizontalOffsetMax) * MathF.Sign(end.X - start.X);
        Vector3 heading = new(
            Between(m_downPositionHorizontalOffsetMin, m_downPositionHorizontalOffsetMax), Between(m_verticalOffsetMin, m_verticalOffsetMax), 0f);
        using UList<Vector3> points = Bezier.GenerateSamples([start, start + heading, start with { X = start.X - swing }, end], LaserSamples);
        return new TweenPathData(points, TweenPathDurationMode.DistanceBased);
    }

    private async Promise PlayLandingParticle(Vector3 position)
    {
        PoolObject effect = PrefabPool.Rent(m_laserHitFXTemplate);
        effect.Transform.Position = position;
        effect.GetReference<ParticleSystem>()!.Play();
        if (await WaitAsync(m_popParticleDelay))
            Session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(m_laserHitPop.Id, position);
    }

    /// <summary>
    /// Everything up to the wait runs in one go, so the new item can't be matched before
    /// DisableLink is set. The flag then lasts until the wait ends and the method disposes it.
    /// </summary>
    private async Promise SwitchItems(Item target, ItemTemplate template)
    {
        GraphicManager graphics = Session.GraphicManager;
        int slot = target.Address.Slot;
        // Ownership is taken first, so that destroying the item doesn't take the graphic with it.
        // It is released only after the new item has its own, which therefore can't be the same
        // object.
        bool hadGraphic = graphics.TryReleaseOwnership(target, out GraphicHandle oldGraphic);
        Session.ItemManager.DestroyItem(target);
        Item item = Session.ItemManager.CreateItem(template, new ItemAddress(slot, template.Layer));
        if (graphics.TryGetOwnedHandle(item, out GraphicHandle graphic))
        {
            // Applied at once, or the item could show at full size before it grows from 0.6 to 1.
            graphics.SetScale(graphic, new Vector2(m_newItemScale), updateNow: true);
            graphics.AnimateScale(graphic, Vector2.One, m_newItemScaleDuration, JTEase.OutQuad);
            ShakeAndGlowNewItem(item, graphic).Forget();
        }

        using DisposableFlagAddition noMatches = Session.BoardManager.AddFlags(slot, BoardFlags.DisableLink);
        if (hadGraphic)
            graphics.ReleaseGraphic(oldGraphic);
        await WaitAsync(m_newItemGlowDuration);
    }

    private async Promise ShakeAndGlowNewItem(Item item, GraphicHandle graphic)
    {
        Unrest unrest = Excite(graphic);
        DimNewItem(graphic).Forget();
        if (!await WaitAsync(m_newItemGlowDuration))
            return;

        unrest.Stop();
        if (!graphic.IsValid)
            return;
        // Killing the wobble resets the rotation, but the shake has no such callback, so the
        // graphic manager sets the transform anew.
        Session.GraphicManager.UpdateTransform(graphic);
        if (item.IsValid)
            Session.GraphicManager.ResetSorting(item);
    }

    /// <summary>The light has faded when the item goes back to its place, or it would lie before it there.</summary>
    private async Promise DimNewItem(GraphicHandle graphic)
    {
        ItemGlowManager glows = Session.GetSystem<ItemGlowManager>()!;
        // RemoveGlow fades over TransitionDuration, so it starts that much earlier: with 0.25
        // seconds it would begin at 0.75 and end at 1.
        if (await WaitAsync(m_newItemGlowDuration - glows.TransitionDuration))
            glows.RemoveGlow(graphic);
    }

    /// <summary>Lifts the item, and lets it glow, wobble and shake.</summary>
    private Unrest Excite(GraphicHandle graphic)
    {
        ItemGlowManager glows = Session.GetSystem<ItemGlowManager>()!;
        glows.SetGlowAnimated(graphic, material: glows.SharpGlowMaterialTemplate);
        Session.GraphicManager.SetSorting(graphic, BoardOrder.Charged);
        Transform node = Session.GraphicManager.GetTransform(graphic);
        node.LocalRotation = Rotations.FromDegrees(WobbleDegrees);
        // Starting halfway, at 0.05 of 0.1 seconds, puts the eased swing from 2.5 to -2.5 degrees
        // at 0, so the item starts upright and doesn't jump.
        TweenHandle wobble = node.JTLocalRotate(Rotations.FromDegrees(-WobbleDegrees), WobbleSeconds, JTEase.InOutQuad)
            .SetStartTime(WobbleSeconds / 2f)
            .OnKilled(node, static node => node.LocalRotation = Quaternion.Identity);
        TweenHandle shake = node.JTShakeLocalPosition(
            new Vector3(ShakeStrength, ShakeStrength, 0f), ShakePeriod, ShakeSeconds, JTEase.Linear, JTEase.Linear, randomization: 0.5f);
        // Both loop without end, so whoever calls Excite has to keep the result and stop it.
        return new Unrest(Track(wobble.SetLoops(TweenLoopType.Yoyo, -1)), Track(shake.SetLoops(TweenLoopType.Yoyo, -1)));
    }

    /// <summary>To be stopped before the graphic goes: its object serves another item at once.</summary>
    private readonly record struct Unrest(TweenHandle Wobble, TweenHandle Shake)
    {
        public void Stop()
        {
            Wobble.Kill();
            Shake.Kill();
        }
    }

    /// <summary>
    /// A class, so that the Unrest set during the flight reaches the timetable, which holds the
    /// same object.
    /// </summary>
    private sealed class Target(Item item)
    {
        public Item Item => item;

        /// <summary>
        /// Stays default if the laser had no graphic to aim at or the item was gone on arrival;
        /// Stop is called on it even then.
        /// </summary>
        public Unrest Unrest { get; set; }
    }
}
