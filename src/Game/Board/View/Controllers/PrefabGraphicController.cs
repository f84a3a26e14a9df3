using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Draws whatever a template of scene objects builds. Its parts take part through small interfaces.</summary>
public sealed class PrefabGraphicController : BaseGraphicController<PrefabGraphicController>
{
    public override int ControllerId => 5;

    /// <exception cref="InvalidOperationException">The item's template names no template of scene objects.</exception>
    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item)
    {
        if (!template.GraphicDefinition.Prefab.Exists())
            throw new InvalidOperationException($"Invalid graphic definition for {template.Name}");
        return ref CreateGraphic(template.GraphicDefinition.Prefab, template.Width, out gHandle);
    }

    /// <summary>Draws something that belongs to no item. The caller releases it.</summary>
    /// <param name="size">The slots that one unit of the template is to fill.</param>
    public ref Graphic CreateGraphic(PoolTemplate objectTemplate, int size, out GraphicHandle gHandle)
    {
        PoolObject instance = PrefabPool.Rent(objectTemplate);
        ref Graphic graphic = ref Allocate(instance, instance.Transform, out gHandle);
        graphic.BaseScale = new Vector2(Session.BoardViewManager.GetSlotWorldSize(size));
        SetColor(gHandle, Color.White);
        return ref graphic;
    }

    public override void OnPostCreateItemGraphic(ItemTemplate template, Item item, GraphicHandle handle)
    {
        if (GetInstance(handle) is not { } instance)
        {
            EngineLog.Warning($"PrefabGraphicController: Graphic target is not PoolObject for {template.Name}");
            return;
        }

        foreach (IItemInitializer initializer in instance.GetReferences<IItemInitializer>())
            initializer.InitializeForItem(Session, template, item);
    }

    /// <summary>Tints the instance if it knows how to; the graphic doesn't keep the colour.</summary>
    public override void SetColor(GraphicHandle handle, Color color) => (GetInstance(handle)?.CustomReference as IColor)?.SetColor(color);

    public override void UpdateSorting(GraphicHandle handle)
    {
        if (GetInstance(handle) is not { } instance)
            return;
        (int layerId, int orderInLayer) = CalculateFinalSorting(handle);
        if (instance.CustomReference is ISorting sorting)
            sorting.SetSorting(layerId, orderInLayer);
        else if (instance.SelfSortingGroup is { } group)
            (group.SortingLayer, group.SortingOrder) = (layerId, orderInLayer);
        else if (instance.CustomReference is SortingUpdater updater)
            updater.SetSortingLayer(layerId, orderInLayer);
    }

    public override void ReleaseGraphicContent(ref Graphic graphic)
    {
        base.ReleaseGraphicContent(ref graphic);
        PrefabPool.ReturnInstance((PoolObject)graphic.Target!, showErrors: true);
    }

    private PoolObject? GetInstance(GraphicHandle handle) => Manager.GetGraphic(handle).Target as PoolObject;
}
