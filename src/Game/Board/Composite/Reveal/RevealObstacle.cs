/*
 * Marks a template's items as covers by giving each a RevealObstacleData during its setup.
 * RevealObstacleComponentManager handles their hits and outlines.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Hides its cell until a match beside it.</summary>
public sealed class RevealObstacle : TemplateComponent<RevealObstacle>
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        itemManager.SetComponent(item, default(RevealObstacleData));
    }
}
