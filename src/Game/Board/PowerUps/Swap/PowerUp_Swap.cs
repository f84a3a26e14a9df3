/*
 * Lets the player pick two slots and has two gloves carry their items across. OnClick queues the
 * click, and OnClickSync then selects a slot, drops the selection, ends the tool or starts
 * SwapAsync. SwapAsync flags both slots, runs WorkGloveAsync once per item and exchanges the items
 * on the board only after the second glove is done. Until then just the pictures have moved, so
 * board and view disagree during the flight and the flags must stay on. m_selectedSlot holds the
 * first choice between clicks.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <summary>Two gloves exchange any two items. The board learns of it when both are home, and then finds what matches.</summary>
public sealed class PowerUp_Swap : PowerUpDefinition
{
    /// <summary>The player has the board again while the gloves fly, and must not get at what they carry.</summary>
    private const BoardFlags CarriedFlags =
        BoardFlags.DisableMove | BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableSlotFall
        | BoardFlags.DisableInput | BoardFlags.DisableReceiveBombDamage;

    private const float PulseScale = 1.2f;
    private const float PulseSeconds = 0.5f;
    private const float ButtonScale = 0.75f;
    /// <summary>
    /// Enters both the start and the waiting times in WorkGloveAsync, which cancel out so that the
    /// gloves grip together.
    /// </summary>
    private const float SecondGloveDelay = 0.1f;

    private static readonly int s_holdHash = AnimatorHash.Of("Hold");
    private static readonly int s_releaseHash = AnimatorHash.Of("Release");
    private static readonly Color s_selectedTint = Color.FromHex("#ffeb04");

    /// <summary>Seconds for which the items are carried.</summary>
    [Designer(Min = 0)]
    private float m_swapTime;

    [Designer]
    private float m_detourDistanceMin = 0.5f;

    [Designer]
    private float m_detourDistanceMax = 4f;

    [Designer]
    private AssetPointerSO m_placeParticlePointer = null!;

    /// <summary>
    /// Looked up once in OnPrepared and empty before that.
    /// </summary>
    private ParticleSystem[] m_placeParticles = [];
    /// <summary>
    /// The slot of the first item, or null while nothing is chosen.
    /// </summary>
    private int? m_selectedSlot;

    /// <summary>
    /// Flights between button and board last a quarter longer than the carrying: 0.4 seconds of
    /// carrying give 0.5.
    /// </summary>
    private float GloveMoveDuration => m_swapTime * 1.25f;

    /// <summary>The sideways scales at which two gloves face each other.</summary>
    public static (float, float) GetGloveScales(Vector3 pos0, Vector3 pos1) => pos0.X >= pos1.X ? (1f, -1f) : (-1f, 1f);

    public override void OnPrepared()
    {
        base.OnPrepared();
        m_placeParticles = GetParticles(m_placeParticlePointer);
    }

    public override void OnClick(int slot) => QueueClick(slot, OnClickSync);

    /// <summary>
    /// PutBack in the manager calls this too, so no tint or selection outlives the tool.
    /// </summary>
    public override void CancelSlotHighlight()
    {
        base.CancelSlotHighlight();
        if (m_selectedSlot is { } slot)
            Session.SlotRenderer.UnsetSlotColor(slot);
        m_selectedSlot = null;
    }

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new SwapPowerUpStateChangeEvent(isEnabled, isInstant));

    private void OnClickSync(int slot)
    {
        // The order of the cases matters. A slot that is not allowed ends the tool, while an
        // allowed one whose item can't be carried is ignored and keeps the selection.
        if (!IsAllowed(slot))
        {
            EndExecute();
        }
        else if (!CanCarry(slot))
        {
            return;
        }
        else if (m_selectedSlot == slot)
        {
            CancelSlotHighlight();
            // Acts like a click on the tool's own button, which cancels it as long as it is active
            // and can be cancelled. That branch doesn't use the position, so zero will do.
            Manager.OnClickPowerUp(Manager.IndexOf(this), Vector3.Zero);
        }
        else if (m_selectedSlot is { } first && CanCarry(first))
        {
            // The first slot is tested again because the board may have changed since it was
            // chosen. If its item can no longer be carried, the new slot becomes the first choice
            // instead.
            SwapAsync(first, slot).Forget();
        }
        else
        {
            Select(slot);
        }
    }

    /// <summary>
    /// CarriedFlags contain DisableMove, so slots whose items are in the air fail this test as
    /// well.
    /// </summary>
    private bool CanCarry(int slot) =>
        !Session.BoardManager.AnyItemFlags(slot, BoardFlags.DisableMove) && Session.BoardManager.TryGetItem(slot, Layer.Default, out _);

    private void Select(int slot)
    {
        // Clears the earlier choice first, because m_selectedSlot remembers a single slot and the
        // old tint could not be found afterwards.
        CancelSlotHighlight();
        m_selectedSlot = slot;
        Session.SlotRenderer.SetSlotColor(slot, s_selectedTint);
        SpriteMeshRenderer tint = Session.SlotRenderer.GetSlotOverlayRenderer(slot)!;
        // Fits the overlay to one unit along its longer side: a sprite of 2 by 1 units is scaled
        // by 0.5.
        tint.Transform.LocalScale = new Vector3(tint.Sprite!.GetWorldSizeLargerDimensionReciprocal());

        GraphicManager graphics = Session.GraphicManager;
        GraphicHandle graphic = graphics.GetOwnedHandle(Session.BoardManager.GetItem(slot, Layer.Default));
        // Swings between normal size and 1.2 without end, so it stops only by being killed. The
        // callback then restores the scale, unless the graphic has gone in the meantime.
        ScaleHandle = graphics.AnimateScale(graphic, new Vector2(PulseScale), PulseSeconds, JTEase.InOutQuad)
            .SetLoops(TweenLoopType.Yoyo, -1)
            .OnKilled(graphics, _ =>
            {
                if (graphic.IsValid)
                    graphics.SetScale(graphic, Vector2.One);
            });
    }

    private async Promise SwapAsync(int slot1, int slot2)
    {
        TakeTarget();
        CancelSlotHighlight();
        SendSound();
        BoardManager board = Session.BoardManager;
        GraphicManager graphics = Session.GraphicManager;
        // Set before the first wait, so nothing can move or hit the items once the gloves are on
        // their way.
        board.AddFlags([slot1, slot2], CarriedFlags);
        (Item item1, Item item2) = (board.GetItem(slot1, Layer.Default), board.GetItem(slot2, Layer.Default));
        (GraphicHandle graphic1, GraphicHandle graphic2) = (graphics.GetOwnedHandle(item1), graphics.GetOwnedHandle(item2));
        (Vector3 place1, Vector3 place2) = (GetPosition(slot1), GetPosition(slot2));
        (float facingA, float facingB) = GetGloveScales(place1, place2);
        // Must be read before SetSorting below overwrites the sorting. Both items land with this
        // offset.
        int layerOffset = graphics.GetGraphic(graphic1).SortingLayerValueOffset;

        graphics.SetSorting(graphic1, BoardOrder.Carried);
        graphics.SetSorting(graphic2, BoardOrder.Carried);
        // Not awaited, because the second glove starts and leaves 0.1 seconds later and so
        // finishes last. The facings are crossed: with the first item at x 3 and the second at x 1
        // the scales are (1, -1), and the glove at x 3 takes the -1 and is mirrored.
        WorkGloveAsync(graphic2, place2, place1, facingA, layerOffset, delaySeconds: 0f).Forget();
        if (!await Session.WaitAsync(WorkGloveAsync(graphic1, place1, place2, facingB, layerOffset, SecondGloveDelay)))
            return;

        // The flags are taken off while the items still stand in the slots where they got them.
        // The notices follow the exchange, so the match logic sees the new places.
        board.RemoveFlags([slot1, slot2], CarriedFlags);
        board.SwapItems(item1, item2);
        MatchLogicModule.NotifyObstacleSwapped(Session, item1);
        MatchLogicModule.NotifyObstacleSwapped(Session, item2);
        EndExecute();
    }

    /// <summary>All that one glove does. It starts and leaves after its delay, but carries at the same time as the other one.</summary>
    private async Promise WorkGloveAsync(GraphicHandle load, Vector3 from, Vector3 to, float facing, int layerOffset, float delaySeconds)
    {
        PoolObject glove = PrefabPool.Rent(PoolObjectTemplate);
        SkeletalAnimatorHelper puppet = glove.GetReference<SkeletalAnimatorHelper>()!;
        Face(puppet, isMirrored: facing < 0f);
        (glove.Transform.Position, glove.Transform.LocalScale) = (ExecutionPosition, new Vector3(ButtonScale));
        // Hidden until its delay is over, so the second glove is not seen resting on the button.
        puppet.Renderer.Enabled = false;
        if (!await WaitForStep(delaySeconds))
            return;
        puppet.Renderer.Enabled = true;
        Move(glove, from, scale: 1f);
        // Makes up for the delay, so both gloves arrive and grip together. With a flight of 0.5
        // seconds the first waits 0 + 0.6 and the second 0.1 + 0.5.
        if (!await WaitForStep(GloveMoveDuration + SecondGloveDelay - delaySeconds))
            return;

        if (!await PlayAsync(puppet, s_holdHash))
            return;
        float detour = GetDetour(from, to, m_detourDistanceMin, m_detourDistanceMax);
        // Glove and load get the same ends, detour, duration and easing, which keeps the item in
        // the glove though the two are moved separately.
        Fly(glove.Transform, GetPath(from, to, detour, -Vector3.UnitZ), m_swapTime, JTEase.InOutQuad);
        Session.GraphicManager.AnimatePath(load, GetPath(from, to, detour, -Vector3.UnitZ), m_swapTime, JTEase.InOutQuad);
        if (!await WaitForStep(m_swapTime))
            return;

        Session.GraphicManager.SetSorting(load, BoardOrder.Carried with { LayerOffset = layerOffset });
        if (!await PlayAsync(puppet, s_releaseHash))
            return;
        Burst(m_placeParticles, to);
        // The same delay goes into the tweens and into the wait, so the glove returns to the pool
        // only after it has reached the button.
        Move(glove, ExecutionPosition, ButtonScale, delaySeconds);
        if (await WaitForStep(GloveMoveDuration + delaySeconds))
            glove.Release(0f);
    }

    private SessionWait PlayAsync(SkeletalAnimatorHelper puppet, int state)
    {
        // The one hash is both the trigger and the state whose length is waited for, so the two
        // must share a name in the animator.
        puppet.Animator.SetTrigger(state);
        return WaitForStep(puppet.GetAnimationLength(state, 0));
    }

    /// <summary>
    /// Moves and scales over the same time, so the glove has its final size just as it arrives.
    /// Returns at once, and the caller does the waiting.
    /// </summary>
    private void Move(PoolObject glove, Vector3 to, float scale, float delaySeconds = 0f)
    {
        Track(glove.Transform.JTMove(to, GloveMoveDuration, JTEase.InOutQuad)).SetDelay(delaySeconds);
        Track(glove.Transform.JTScale(new Vector3(scale), GloveMoveDuration, JTEase.InOutQuad)).SetDelay(delaySeconds);
    }
}
