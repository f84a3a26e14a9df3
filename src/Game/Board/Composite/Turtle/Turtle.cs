/*
 * Gives a turtle the two records that TurtleComponentManager works with: a charge that takes two
 * hits and the range for its idle pauses. The audio clips stay on the template and are looked up
 * there when they are played.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>A goal item that takes two hits shortly after each other.</summary>
public sealed class Turtle : TemplateComponent<Turtle>
{
    /// <summary>Between idle animations, in seconds.</summary>
    [Designer]
    public Vector2 IdleAnimationOffsetRange { get; set; }

    [Designer]
    public AudioClip? OpenAudioClip { get; set; }

    [Designer]
    public AudioClip? CloseAudioClip { get; set; }

    [Designer]
    public AudioClip? CollectAudioClip { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new ChargedObstacleData(ChargeRequirement: 2));
        // X is the start of the range and Y its end, so (3, 6) means pauses between 3 and 6
        // seconds.
        itemManager.SetComponent(item, new TurtleData(IdleAnimationOffsetRange.X, IdleAnimationOffsetRange.Y));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
