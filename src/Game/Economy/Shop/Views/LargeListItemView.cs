/*
 * Shows a bundle as a wide card with gold, groups of goods, a countdown and optional banners.
 * Build creates the controls with the banner parts neutral, then SetData fills them, adds one
 * LargeListItemGroup per filled group and applies a special look if the item asks for one. While
 * the view runs, OnUpdate renews the countdown and expires the item when its time is up. Groups
 * without keys are ignored throughout, and a bundle that has no others is hidden.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A card with a bundle: gold, groups of goods, and perhaps the time that is left.</summary>
public sealed class LargeListItemView : BaseShopItemView
{
    public static readonly Template Template = new("shop_bundle", static root =>
        root.AddComponent<LargeListItemView>(view => view.Build(root.RectTransform)), isRect: true);

    private const float GroupsWidth = 730f;

    private SceneObject m_bestValueBanner = null!;
    private UiText m_bundleName = null!;
    private UiText m_goldAmount = null!;
    private RectTransform m_groupParent = null!;
    private HorizontalLayoutGroup m_layout = null!;
    private UiImage m_specialBackground = null!;
    private UiImage m_pattern = null!;
    private UiImage m_ribbonImage = null!;
    private UiText m_ribbonText = null!;
    /// <summary>
    /// The Unix second of the last update, so that the countdown text is made once a second and not
    /// in each frame.
    /// </summary>
    private long m_shownSecond;

    /// <summary>Between the groups, for one group, for two, and so on.</summary>
    public float[] Spacings { get; set; } = [0f, 24f, 20f];

    public float DefaultSpacing { get; set; } = 12f;

    public SpecialLook RedLook { get; set; } = new("shop/card_red", Hue.Red, Color.FromHex("#ffb0a080"), "ui/tag", "Special");

    public SpecialLook BlueLook { get; set; } = new("shop/card_blue", Hue.Blue, Color.FromHex("#b0e0ff80"), "ui/tag", "Popular");

    private IEnumerable<ShopGroupData> FilledGroups => (Item.Groups ?? []).Where(group => group.Keys is { Count: > 0 });

    public override void SetData(ShopItem item, Action<ShopItem> onExpired)
    {
        base.SetData(item, onExpired);
        m_bundleName.Text = item.Name;
        m_bestValueBanner.SetActive(item.ShowBestValueBanner);
        m_goldAmount.SetText(item.GoldAmount);
        // The base class has hidden such a view already. Going on would read Spacings[-1] below.
        if (!HasContent())
            return;

        int count = FilledGroups.Count();
        // One group gives 0, two 24, three 20, and four or more DefaultSpacing. HandleGroups
        // measures with this value, so it is set first.
        m_layout.Spacing = count <= Spacings.Length ? Spacings[count - 1] : DefaultSpacing;
        HandleGroups();
        HandleSpecial();
    }

    public void HandleGroups()
    {
        // Starts one gap below zero because each group adds a gap, and there is one fewer gap than
        // groups.
        float width = -m_layout.Spacing;
        foreach (ShopGroupData group in FilledGroups)
        {
            SceneObject view = LargeListItemGroup.Template.Instantiate(m_groupParent);
            view.GetComponent<LargeListItemGroup>()!.Init(group);
            // Read after Init, which may have widened the group.
            width += view.RectTransform.Size.X + m_layout.Spacing;
        }

        m_groupParent.SizeDelta = m_groupParent.SizeDelta with { X = width };
        // Shrinks what is too wide and enlarges nothing. Three groups of 228 with gaps of 20 take
        // 724 and keep their size; four with gaps of 12 take 948 and are scaled to about 0.77.
        m_groupParent.LocalScale = new Vector3(Math.Min(1f, GroupsWidth / width));
    }

    public void HandleSpecial()
    {
        // Blue wins if both banners are set. With neither, the card stays as Build left it.
        if ((Item.ShowBlueBanner ? BlueLook : Item.ShowRedBanner ? RedLook : null) is not { } look)
            return;

        m_specialBackground.Sprite = Kit.GetSprite(look.Background);
        m_bundleName.Material = TextLook.Label.On(look.TextHue).Material;
        m_pattern.Color = look.PatternColor;
        m_ribbonImage.Sprite = Kit.GetSprite(look.Ribbon);
        m_ribbonText.Text = look.RibbonText;
        m_ribbonImage.SceneObject.SetActive(true);
    }

    /// <summary>
    /// The gold alone does not count as content, so a bundle without filled groups does not show.
    /// </summary>
    protected override bool HasContent() => FilledGroups.Any();

    /// <summary>
    /// Looks the goods up at the time of the purchase and puts them after the gold icon, so that
    /// each of them celebrates.
    /// </summary>
    protected override IEnumerable<Component> FindGoods()
    {
        List<LargeListItemGroupItem> goods = [];
        m_groupParent.SceneObject.GetComponentsInChildren(goods);
        return [.. base.FindGoods(), .. goods];
    }

    protected override void OnUpdate()
    {
        long second = TimeUtility.UnixSeconds;
        // Checked at every update and not just when the second changes. An ended item goes to
        // Expire and its text is no longer renewed.
        if (IsExpired())
            Expire();
        else if (Item.ShowCountdown && second != m_shownSecond)
            RemainingDateText?.Text = GetRemainingDateText(Item);
        m_shownSecond = second;
    }

    /// <summary>
    /// Returns the text, not the tag. Callers reach the image through the parent of the text.
    /// </summary>
    private static UiText AddTag(Transform parent, string text, Alignment corner, float x) =>
        parent.AddImage("ui/tag", Vector2.Zero, new Vector2(230f, 64f)).Pin(corner, x, -14f)
            .Transform.AddText(text, TextLook.Small.Sized(34f), new Vector2(0f, 3f), 190f);

    private void Build(RectTransform rect)
    {
        const float FootY = -122f;
        rect.SizeDelta = new Vector2(ShopFront.InnerWidth, 412f);
        // The plain card has the same background as BlueLook, which therefore stands out by its
        // pattern, text colour and ribbon.
        m_specialBackground = rect.AddImage("shop/card_blue", Vector2.Zero, Vector2.Zero).Stretch();
        m_pattern = rect.AddImage("shop/pattern", new Vector2(0f, FootY), new Vector2(990f, 110f));
        // Invisible until HandleSpecial gives it the colour of a look.
        m_pattern.Color = Color.White.WithAlpha(0f);

        RectTransform tray = rect.AddImage("ui/row", new Vector2(0f, 60f), new Vector2(1005f, 256f)).RectTransform;
        Icon = tray.AddIcon("ui/gold_small", 150f, new Vector2(-378f, 22f));
        m_goldAmount = tray.AddText("", TextLook.Number, new Vector2(-378f, -72f), 210f);
        // Spans x = -250 to 480 in the tray, clear of the gold text that ends at -273.
        // HandleGroups replaces the width but scales the result to fit the same 730.
        m_groupParent = tray.AddRect("Groups", new Vector2(115f, 5f), new Vector2(GroupsWidth, 200f));
        m_layout = m_groupParent.SceneObject.AddComponent<HorizontalLayoutGroup>(group => group.Alignment = Alignment.Center);

        m_bundleName = rect.AddText("", TextLook.Label, new Vector2(-280f, FootY), 410f);
        m_bundleName.Alignment = Alignment.Left;
        // The name comes from the catalogue and is shown as plain text, without reading markup in
        // it.
        m_bundleName.Layout.IsRich = false;
        RemainingDateText = rect.AddCountdown(place: new Vector2(80f, FootY), width: 250f).Text;
        PurchaseButton = rect.AddButton("", Hue.Green, Kit.SmallButton, new Vector2(360f, FootY - 4f));

        m_ribbonText = AddTag(rect, "", Alignment.TopLeft, 110f);
        m_ribbonImage = m_ribbonText.Transform.Parent!.SceneObject.GetComponent<UiImage>()!;
        // Shown again by HandleSpecial, once it has a picture and a text.
        m_ribbonImage.SceneObject.SetActive(false);
        m_bestValueBanner = AddTag(rect, "Best value", Alignment.TopRight, -110f).Transform.Parent!.SceneObject;
    }

    /// <summary>What sets an offer off from the other bundles. Pictures are given by their names.</summary>
    public sealed record SpecialLook(string Background, Hue TextHue, Color PatternColor, string Ribbon, string RibbonText);
}
