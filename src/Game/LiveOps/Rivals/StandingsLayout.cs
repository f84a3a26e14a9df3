using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>What the screens of tournament and league are made of: a picture with the title, a plate below it, and the list.</summary>
internal sealed class StandingsLayout
{
    /// <summary>Above the home screen and below all popups.</summary>
    private const int Order = CanvasOrder.AboveTutorial + 5;

    private const float PictureHeight = 640f;
    private const float ListTop = 730f;

    private readonly RectTransform m_listHolder;

    public StandingsLayout(Transform parent, string title, Hue hue, Color ground)
    {
        Canvas = parent.AddScreen(title, Order);
        Canvas.Transform.AddFill(ground);
        Body = Canvas.Transform.AddArea("Body");
        m_listHolder = Body.AddArea("Rows", new Padding(0f, 0f, ListTop - 20f, 0f));
        List = m_listHolder.AddScrollList(14f, new Padding(0f, 0f, 36f, 40f));
        OwnRow = FakeTournamentEntry.Add(m_listHolder, List, ground);
        Picture = Body.AddImage("ui/white", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, PictureHeight)).Pin(Alignment.Top, 0f, -PictureHeight / 2f);
        Body.AddRibbon(title, hue).Transform.Parent!.Pin(Alignment.Top, 0f, -122f);
        InfoButton = Body.AddRoundButton("ui/info", hue).Pin(Alignment.TopLeft, 80f, -96f);
        ExitButton = Body.AddCloseButton().Pin(Alignment.TopRight, -80f, -96f);
        Plate = Body.AddFrame(new Vector2(1085f, 220f)).Pin(Alignment.Top, 0f, 110f - ListTop);
    }

    /// <summary>Where a countdown sits on the rim of the plate.</summary>
    public static Vector2 ClockPlace => new(0f, 108f);

    public Canvas Canvas { get; }

    public RectTransform Body { get; }

    public UiImage Picture { get; }

    public RectTransform Plate { get; }

    public ScrollView List { get; }

    public FakeTournamentEntry OwnRow { get; }

    public Button InfoButton { get; }

    public Button ExitButton { get; }

    /// <summary>Ends the list so far above the lower edge.</summary>
    /// <param name="movesOwnRow">Whether the pinned row comes along.</param>
    public void SetListBottom(float bottom, bool movesOwnRow)
    {
        RectTransform rect = movesOwnRow ? m_listHolder : List.Viewport;
        rect.OffsetMin = rect.OffsetMin with { Y = bottom };
    }
}
