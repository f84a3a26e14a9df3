/*
 * Sets the height of the scrolled content from the sections and returns the list to its top. This
 * happens when the component is enabled and when a ShopItemsLoadedEvent comes from the manager
 * given to SetManager.
 */
using System.Numerics;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Makes the scrolled content of a shop as high as its sections.</summary>
public sealed class ShopScroll : Component, IEventHandler<ShopItemsLoadedEvent>
{
    /// <summary>
    /// Both shops have such a scroll and listen for the same event, so this tells whose items were
    /// loaded.
    /// </summary>
    private object? m_manager;

    public RectTransform Content { get; set; } = null!;

    public float BottomPadding { get; set; }

    public ShopItemLayoutGroup[] LayoutGroups { get; set; } = [];

    public void SetManager(object manager) => m_manager = manager;

    /// <summary>
    /// Not a plain read: each section is rebuilt before it is measured.
    /// </summary>
    public float GetTotalHeight() => LayoutGroups.Sum(section => section.GetTotalHeight());

    /// <summary>Also scrolls back to the top.</summary>
    public void TryAdjustSize()
    {
        Content.SizeDelta = Content.SizeDelta with { Y = GetTotalHeight() + BottomPadding };
        Content.AnchoredPosition = Vector2.Zero;
    }

    public void OnEventReceived(ref ShopItemsLoadedEvent evt)
    {
        if (evt.Manager == m_manager)
            TryAdjustSize();
    }

    protected override void OnCreated() => this.Listen<ShopItemsLoadedEvent>();

    protected override void OnEnabled() => TryAdjustSize();
}
