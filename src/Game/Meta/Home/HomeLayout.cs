using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The frame of the home screen, and the places in it that features fill.</summary>
public sealed class HomeLayout
{
    /// <summary>How much of every page the navigation bar covers.</summary>
    public const float BarHeight = 203f;

    /// <summary>Of the two buttons beside the play wheel.</summary>
    public static readonly Vector2 CornerButtonSize = new(320f, 150f);

    /// <summary>Of a column that has left, with room for the bar that slides out from behind the tournament's button.</summary>
    private const float HiddenColumnX = -600f;

    internal HomeLayout(Transform root)
    {
        Pager = MainMenuPageController.Add(root);
        ShopPage = GetPage(0);
        LeaderboardPage = GetPage(1);
        HomePage = GetPage(2);
        TeamsPage = GetPage(3);
        WorldPage = GetPage(4);
        foreach (RectTransform page in (RectTransform[])[ShopPage, LeaderboardPage, TeamsPage, WorldPage])
            page.AddFill(Kit.PageBlue);

        RectTransform safe = HomePage.AddArea("Safe area");
        safe.SceneObject.AddComponent<SafeArea>();
        LeftColumn = AddSideColumn(safe, Alignment.TopLeft, 104f);
        RightColumn = AddSideColumn(safe, Alignment.TopRight, -104f);
        RectTransform corners = safe.AddRect("Corner buttons", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom, 0f, 310f);
        corners.SceneObject.AddComponent<ButtonLayoutAnimator>(a => a.VisiblePosition = 310f);
        LeftCorner = corners.AddRect("Left", new Vector2(-381f, 0f), CornerButtonSize);
        RightCorner = corners.AddRect("Right", new Vector2(381f, 0f), CornerButtonSize);
        TopBar = TopBar.Add(safe);
        TopStrip = TopBar.Transform.AddRect("Strip", Vector2.Zero, new Vector2(680f, 110f)).Pin(Alignment.Top, 0f, -270f);
        NavigationBar = NavigationBar.Add(root, Pager);
    }

    public MainMenuPageController Pager { get; }

    public NavigationBar NavigationBar { get; }

    public TopBar TopBar { get; }

    /// <summary>A page fills the view. It is active when the scene comes up, and from then on only while some of it shows.</summary>
    public RectTransform ShopPage { get; }

    /// <inheritdoc cref="ShopPage"/>
    public RectTransform LeaderboardPage { get; }

    /// <summary>The only page that lets the town show through.</summary>
    public RectTransform HomePage { get; }

    /// <inheritdoc cref="ShopPage"/>
    public RectTransform TeamsPage { get; }

    /// <inheritdoc cref="ShopPage"/>
    public RectTransform WorldPage { get; }

    /// <summary>Lines up the medallions that are active, with room for a countdown below each.</summary>
    public RectTransform LeftColumn { get; }

    /// <inheritdoc cref="LeftColumn"/>
    public RectTransform RightColumn { get; }

    /// <summary>Below the counters and between the columns, for the bar of an event.</summary>
    public RectTransform TopStrip { get; }

    /// <summary>For the attack button.</summary>
    public RectTransform LeftCorner { get; }

    /// <summary>For the upgrade button.</summary>
    public RectTransform RightCorner { get; }

    private static RectTransform AddSideColumn(Transform parent, Alignment corner, float x)
    {
        RectTransform column = parent.AddColumn(60f).Pin(corner, x, -232f);
        column.Pivot = new Vector2(0.5f, 1f);
        column.SceneObject.AddComponent<ButtonLayoutAnimator>(a =>
        {
            a.Axis = LayoutAxis.Horizontal;
            a.VisiblePosition = x;
            a.HiddenPosition = Math.Sign(x) * HiddenColumnX;
        });
        return column;
    }

    private RectTransform GetPage(int index) => Pager.Canvases[index].SceneObject.RectTransform;
}
