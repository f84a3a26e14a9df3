/*
 * Builds the card's visual tree in code and fits the building's icon into it. Add creates the
 * parts under the card image and stores them in the fields that the rest of the class switches,
 * fills and listens to. ShowIcon is called from there whenever the card is refreshed or emptied.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class BuildingInteractionButton
{
    private static readonly Vector2 s_size = new(200f, 366f);
    private static readonly Vector2 s_iconRoom = new(176f, 176f);

    private Button m_button = null!;
    private UiImage m_iconImage = null!;
    private RectTransform m_progressIndicatorsParent = null!;
    private PoolTemplate m_progressIndicatorPrefab = null!;
    private SoundingButton m_priceTextParent = null!;
    private UiText m_priceText = null!;
    private SceneObject m_completedImage = null!;
    private UiImage m_inputBlockerImage = null!;
    private SceneObject m_fixHeader = null!;

    internal static BuildingInteractionButton Add(Transform parent, Vector2 place, PoolTemplate step)
    {
        UiImage card = parent.AddImage("upgrade/card", place, s_size);
        Transform root = card.Transform;
        // OnCreated subscribes to m_button and m_priceTextParent, so this initializer has to
        // assign both.
        return card.SceneObject.AddComponent<BuildingInteractionButton>(b =>
        {
            b.m_button = card.AsButton();
            b.m_iconImage = root.AddImage("town/plot", new Vector2(0f, 80f), s_iconRoom);
            b.m_progressIndicatorsParent = root.AddRow(6f, new Vector2(0f, -33f));
            // Just the template is kept here. SetBuilding rents the marks, one for each level of
            // its building.
            b.m_progressIndicatorPrefab = step;
            b.m_priceTextParent = root.AddButton("0", Hue.Green, new Vector2(184f, 104f), new Vector2(0f, -110f), "ui/ticket");
            b.Highlightable = HighlightableButton.Add(b.m_button, b.m_priceTextParent);
            b.m_priceText = b.m_priceTextParent.Label!;
            b.m_priceText.FontSize = 42f;
            b.m_completedImage = root.AddIcon("ui/check", 104f, new Vector2(0f, -106f)).SceneObject;
            b.m_inputBlockerImage = root.AddImage("upgrade/card_veil", Vector2.Zero, s_size);
            UiImage header = root.AddImage("upgrade/fix", new Vector2(0f, 178f), new Vector2(150f, 60f));
            header.Transform.AddText("Fix", TextLook.Label.On(Hue.Red).Sized(40f), new Vector2(0f, 3f), 130f);
            b.m_fixHeader = header.SceneObject;
        });
    }

    /// <summary>
    /// Null hides the image and leaves its size alone. Otherwise the smaller of the two ratios
    /// keeps the proportions: an icon of 352 by 176 is scaled by 0.5 to 176 by 88, and one of 88 by
    /// 88 grows to fill the room.
    /// </summary>
    private void ShowIcon(Sprite? icon)
    {
        (m_iconImage.Sprite, m_iconImage.Enabled) = (icon, icon is not null);
        if (icon is not null)
            m_iconImage.RectTransform.SizeDelta = icon.Size * Math.Min(s_iconRoom.X / icon.Size.X, s_iconRoom.Y / icon.Size.Y);
    }
}
