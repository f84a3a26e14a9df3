/*
 * Shows a picture as a button and, when tapped, asks its popup to place the item template that it
 * stands for. Add builds the button with a placeholder picture; Initialize must follow before the
 * first tap, because the template and the popup are null until then.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>One choice of the <see cref="AdminContentPopup"/>.</summary>
public sealed class AdminContentSelectableItem : Component
{
    public const float Size = 130f;

    private UiImage m_display = null!;
    private ItemTemplate m_targetChainId = null!;
    private AdminContentPopup m_parentPopup = null!;

    public static AdminContentSelectableItem Add(Transform parent, string name)
    {
        UiImage display = parent.AddIcon("board/tnt", Size);
        display.SceneObject.Name = name;
        return display.SceneObject.AddComponent<AdminContentSelectableItem>(item =>
        {
            item.m_display = display;
            // Both fields are read at the tap, not here, so a later Initialize changes what this
            // button places.
            display.AsButton().Clicked.Add(() => item.m_parentPopup.PlaceBooster(item.m_targetChainId));
        });
    }

    public void Initialize(ItemTemplate template, Sprite display, AdminContentPopup popup)
    {
        m_targetChainId = template;
        m_display.Sprite = display;
        m_parentPopup = popup;
    }
}
