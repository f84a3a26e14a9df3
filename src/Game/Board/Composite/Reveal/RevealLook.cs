/*
 * Holds the width and colour of the line around clouds, with pool templates for the clouds and for
 * that line. The outline's callback loads the asset by its path and sets up the LineRenderer from
 * it, so a later change of width doesn't reach lines already built.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>What clouds and the line around them are drawn with.</summary>
[Designer]
public sealed class RevealLook : DataAsset
{
    [BoardPool(capacity: 32)]
    public static readonly PoolTemplate Cloud = PuppetRig.Pooled("cloud");

    /// <summary>
    /// RevealObstacleComponentManager casts the custom reference of its line template to
    /// LineRenderer without a check, so that type must be kept.
    /// </summary>
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Outline = new("cloud_outline", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.SceneObject.AddComponent<LineRenderer>(static line =>
        {
            RevealLook look = EngineHost.Current.Assets.Get<RevealLook>("look/cloud_outline");
            line.Width = look.OutlineWidth;
            line.Color = look.OutlineColor;
            line.Material = SpriteRenderer.DefaultMaterial;
            (line.SortingLayer, line.SortingOrder) = BoardOrder.CloudOutline;
        }));

    /// <summary>In cells.</summary>
    public float OutlineWidth { get; set; }

    public Color OutlineColor { get; set; }
}
