using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>A behaviour of a template's items with its settings, shared by all of them.</summary>
public abstract class TemplateComponent : DataAsset
{
    [Designer]
    private bool m_canBeOverridden;

    /// <summary>Whether designers may give the component other values in single levels.</summary>
    [PublicAPI]
    public bool CanBeOverridden => m_canBeOverridden;

    /// <summary>Gives a new item, which stands on the board already, its records and tells the component's system.</summary>
    public abstract void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager);

    /// <summary>Takes over the settings of another component of the same class, if this class has any to take.</summary>
    public virtual void ApplyOverrides(TemplateComponent fromSo)
    {
    }

    [PublicAPI]
    public void SetOverrideState(bool overrideState) => m_canBeOverridden = overrideState;
}
