using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>A behaviour of a template's items with its settings, shared by all of them.</summary>
public abstract class TemplateComponent : DataAsset
{
    /// <summary>Gives a new item, which stands on the board already, its records and tells the component's system.</summary>
    public abstract void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager);
}
