/*
 * Builds the visible parts of a shop under a given parent: a background, a masked scrolling list
 * with one section per category, and an awning with sign and gold counter over the list's upper
 * end. Each section gets a heading and one ShopItemLayout per kind of view, gathered by a
 * ShopItemLayoutGroup. The sections are then handed to a ShopScroll, which sizes the content from
 * their heights. Sections start hidden and without items.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The look that both shops share: an awning with the gold, and the empty sections below it.</summary>
internal static class ShopFront
{
    /// <summary>From the top edge to the middle of title, counter and close button.</summary>
    public const float TopLine = 84f;

    public const float InnerWidth = 1045f;

    private const float AwningHeight = 215f;

    private static readonly string[] s_headings = ["Special Offers", "Bundles", "Gold"];

    public static void Add(Transform parent, float bottomBar)
    {
        parent.AddFill(Kit.PageBlue);
        // The list starts at 215 - 70 = 145 below the top edge, so its upper 70 units lie behind
        // the awning, and it ends above whatever bottomBar covers.
        RectTransform view = parent.AddArea("List", new Padding(0f, 0f, AwningHeight - 70f, bottomBar));
        view.SceneObject.AddComponent<UiImage>(image => image.Color = default);
        view.SceneObject.AddComponent<RectMask>();
        RectTransform content = view.AddRect("Content", Vector2.Zero, Vector2.Zero).HangFromTop();
        const float TopPadding = 62f;
        content.SceneObject.AddComponent<VerticalLayoutGroup>(g =>
        {
            g.Alignment = Alignment.Top;
            g.Padding = new Padding(0f, 0f, TopPadding, 0f);
        });
        ShopItemLayoutGroup[] sections = [.. Enum.GetValues<ShopItemContentCategory>().Select(category => AddSection(content, category))];
        view.SceneObject.AddComponent<ScrollView>(scroll => scroll.Content = content);
        view.SceneObject.AddComponent<ShopScroll>(scroll =>
        {
            scroll.Content = content;
            scroll.LayoutGroups = sections;
            // The section heights that ShopScroll sums leave out the top padding of the content.
            // Adding the same 62 here makes up for it; without it the content would be too short
            // by that much.
            scroll.BottomPadding = TopPadding;
        });

        parent.AddImage("shop/awning", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, AwningHeight)).Pin(Alignment.Top, 0f, -AwningHeight / 2f);
        UiImage sign = parent.AddImage("shop/card_blue", Vector2.Zero, new Vector2(330f, 136f)).Pin(Alignment.Top, 0f, -TopLine);
        sign.Transform.AddText("Shop", TextLook.Title, new Vector2(0f, 8f));
        parent.AddPill("ui/coin", UserInventory.Default.GoldVariable).Rect.Pin(Alignment.TopLeft, 200f, -TopLine);
    }

    private static ShopItemLayoutGroup AddSection(Transform parent, ShopItemContentCategory category)
    {
        const float HeadingHeight = 76f;
        RectTransform rect = parent.AddRect($"{category}", Vector2.Zero, new Vector2(InnerWidth, 0f));
        // The heading is outside the layout, so the section's VerticalLayoutGroup keeps room for
        // it with a top padding of HeadingHeight.
        RectTransform heading = rect.AddRect("Heading", Vector2.Zero, new Vector2(InnerWidth, HeadingHeight))
            .Pin(Alignment.Top, 0f, -HeadingHeight * 0.4f).OutsideLayout();
        // The number of the category is the index, so s_headings must keep the order of the enum
        // and have an entry for each value.
        heading.AddText(s_headings[(int)category], TextLook.Label);
        foreach (float x in (float[])[-370f, 370f])
            heading.AddImage("ui/white", new Vector2(x, 0f), new Vector2(260f, 5f)).Color = Color.FromHex("#6f9be0");

        // The order here is the order from top to bottom within a section.
        foreach (ShopItemViewType viewType in (ShopItemViewType[])[ShopItemViewType.ListItemLarge, ShopItemViewType.GridItem, ShopItemViewType.ListItemSmall])
        {
            rect.AddRect($"{viewType}", Vector2.Zero, new Vector2(InnerWidth, 0f)).SceneObject.AddComponent<ShopItemLayout>(layout =>
            {
                layout.ViewType = viewType;
                // Three tiles of 332 with two gaps of 24 take 1044 of the InnerWidth of 1045, so a
                // wider tile or gap would stick out.
                layout.Columns = viewType == ShopItemViewType.GridItem ? 3 : 1;
            });
        }

        ShopItemLayoutGroup section = rect.SceneObject.AddComponent<ShopItemLayoutGroup>(s =>
        {
            s.Category = category;
            s.Heading = heading;
            s.Spacing = 8f;
        });
        rect.SceneObject.AddComponent<VerticalLayoutGroup>(g =>
        {
            g.Alignment = Alignment.Top;
            // Uses the spacing of the section, so that the gaps drawn agree with those that
            // GetTotalHeightInternal counts.
            g.Spacing = section.Spacing;
            g.Padding = new Padding(0f, 0f, HeadingHeight, 0f);
        });
        // Has to come after the layouts have been added, since it collects those that exist now.
        section.LoadLayouts();
        rect.SceneObject.SetActive(false);
        return section;
    }
}
