/*
 * Keeps the pool templates of the icons that fly into counters, and handles both ends of an icon's
 * life. Spawn rents one at scale zero, scatters it around the start, gives it its sorting and lets
 * it grow; the caller then moves it and hands it to Return.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The coins and the like that fly into counters. Instances refer to their canvas, which gives each a sorting of its own.</summary>
public static class FlyingIcons
{
    public static readonly PoolTemplate Coin = Make("ui/coin", 92f, spins: true);
    public static readonly PoolTemplate Ticket = Make("ui/ticket", 110f);
    public static readonly PoolTemplate Attack = Make("ui/attack", 100f);
    public static readonly PoolTemplate Shield = Make("ui/shield", 100f);

    internal static void AddPools(Transform parent)
    {
        // A new kind of icon has to be added to this list as well to get its pool here.
        foreach (PoolTemplate template in (PoolTemplate[])[Coin, Ticket, Attack, Shield, EventIconCollectAnimation.Template])
            parent.AddPool(template);
    }

    /// <summary>Lets an icon grow out of nothing somewhere around the start.</summary>
    /// <param name="flight">Which icon it is and how it moves.</param>
    internal static PoolObject Spawn(RewardFlight flight, Transform parent, Vector3 start, int sortingOffset)
    {
        PoolObject icon = flight.PoolTemplate.RentBelow(parent, scale: 0f);
        // Start is a copy, so the scatter of one icon doesn't shift the next one.
        flight.SpawnArea.GetRandomPosition2D(ref start);
        icon.Transform.Position = start;
        // The caller passes the icon's index in its row: from a base order of 10, the first three
        // get 10, 11 and 12.
        if (icon.CustomReference is Renderer renderer)
            (renderer.SortingLayer, renderer.SortingOrder) = (SortingLayers.ValueOf(flight.BaseSortingLayer), flight.BaseSortingOrder + sortingOffset);
        // A random speed keeps the icons from turning in step. Those without an animator are
        // passed over.
        if (flight.IsSpine)
            icon.SelfAnimator?.Speed = float.Lerp(flight.MinTimeScale, flight.MaxTimeScale, RandomCache.Next());
        icon.Transform.JTScale(new Vector3(flight.ScaleTarget), flight.ScaleUpDuration, flight.ScaleUpEase);
        return icon;
    }

    internal static void Return(PoolObject icon)
    {
        PrefabPool.ReturnInstance(icon, showErrors: true);
        // Undoes the scale that the flight has left on the icon.
        icon.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// The pool is named after the last part of the sprite's path, so "ui/coin" becomes
    /// "flying_coin".
    /// </summary>
    private static PoolTemplate Make(string sprite, float size, bool spins = false) => new("flying_" + Path.GetFileName(sprite), PrefabPool.NeverReturn, root =>
    {
        root.CustomReference = root.SceneObject.AddComponent<Canvas>(canvas => canvas.OverridesSorting = true);
        UiImage picture = root.Transform.AddIcon(sprite, size);
        // Icons cross buttons on their way and must not catch the pointer.
        picture.IsPointerTarget = false;
        if (spins)
            picture.AddAnimator("flying_coin");
    }, isRect: true);
}
