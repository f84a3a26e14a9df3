/*
 * Builds the pass screen in code and fills in the fields that the rest of the class works with.
 * Add creates the canvas, its two grounds and a safe area, and then the component, whose setup
 * calls AddList before AddHeader. The list supplies Content and the header supplies the progress
 * bar; the step animator and the premium bank are built from these, so they come after both.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

public sealed partial class CityPassView
{
    private const float HeaderHeight = 560f;
    private const float PatternHeight = 420f;

    /// <summary>Enough for the list of a long season.</summary>
    private const int PatternTiles = 16;

    private static readonly Color s_regularGround = Color.FromHex("#2c80e6");
    private static readonly Color s_premiumGround = Color.FromHex("#7a44dc");

    public static CityPassView Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Pass screen", CanvasOrder.EventPage);
        canvas.Transform.AddFill(s_regularGround);
        UiImage premium = canvas.Transform.AddFill(s_premiumGround);
        // Starting at the middle of the width, the violet fill leaves the left half to the blue
        // one below it, on the side of the regular column.
        premium.RectTransform.AnchorMin = new Vector2(0.5f, 0f);
        RectTransform root = canvas.Transform.AddArea("Safe area");
        root.SceneObject.AddComponent<SafeArea>(static area => area.MaxBottomOffset = 0f);
        return canvas.SceneObject.AddComponent<CityPassView>(view =>
        {
            view.m_canvas = canvas;
            view.m_activatedVisuals = premium.SceneObject;
            view.AddList(root);
            view.AddHeader(root);
            view.m_progressStepAnimator = CityPassStepProgressAnimator.Add(view, view.m_progressBar);
            view.m_premiumBank = CityPassPremiumBank.Add(view.Content, view.m_progressBar);
            // The bar is given parts of the animator and the bank, so both have to exist by now.
            view.m_progressBar.SetTargets(view.m_progressStepAnimator.Lock, view.m_premiumBank.Counter);
        });
    }

    private void AddList(Transform root)
    {
        List = root.AddArea("Steps", new Padding(0f, 0f, HeaderHeight, 0f)).AddScrollList(0f);
        m_scrollLayout = Content.SceneObject.GetComponent<VerticalLayoutGroup>()!;
        // Hangs in the viewport and not in the content, so it stays 150 units below the top while
        // the rows scroll.
        RewardMaxYPositionIndicator = List.Viewport.AddRect("Label limit", Vector2.Zero, Vector2.Zero).Pin(Alignment.Top, 0f, -150f);
        RectTransform pattern = Content.AddArea("Pattern").OutsideLayout();
        // The first tile is at 0, the next at -420 and the last at -6300, so 16 tiles reach 6720
        // units down, as far as 30 rows of 224.
        for (int tile = 0; tile < PatternTiles; tile++)
            pattern.AddImage("pass/pattern", Vector2.Zero).Pin(Alignment.Top, 0f, -tile * PatternHeight);

        m_topSeparator = Content.AddRect("Titles", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 125f));
        m_topSeparator.AddImage("ui/white", Vector2.Zero, new Vector2(35f, 125f)).Color = Color.FromHex("#0f2c60");
        m_topSeparator.AddImage("ui/white", Vector2.Zero, new Vector2(23f, 125f)).Color = Color.FromHex("#ffd02b");
        m_topSeparator.AddText("Regular", TextLook.Label, new Vector2(-CityPassRewardColumn.Distance, -22f));
        m_topSeparator.AddText("Premium", TextLook.Label.On(Hue.Violet), new Vector2(CityPassRewardColumn.Distance, -22f));
    }

    private void AddHeader(Transform root)
    {
        RectTransform header = root.AddRect("Header", Vector2.Zero, Vector2.Zero).Pin(Alignment.Top);
        // Its centre is at -210, and with half of 720 below that it ends at -570, 10 units past
        // the header's 560.
        m_bgImage = header.AddImage("ui/white", new Vector2(0f, 360f - HeaderHeight - 10f), new Vector2(Canvas.ReferenceWidth, 720f));
        // LoadBGImageAsync fetches a picture only while the sprite is null.
        m_bgImage.Sprite = null;
        header.AddRibbon("City Pass", Hue.Blue, new Vector2(0f, -110f), 760f);
        header.AddRoundButton("ui/info", place: new Vector2(-485f, -90f)).Clicked.Add(static () => UIStatesDbConstants.CityPassInfoPopup?.Enter());
        header.AddCloseButton(new Vector2(485f, -90f)).Clicked.Add(() => Leave().Forget());
        RectTransform frame = header.AddFrame(new Vector2(1075f, 180f), new Vector2(0f, 35f - HeaderHeight));
        m_clock = Clock.Add(frame, new Vector2(0f, 82f), 220f);
        m_clock.UseUtc = true;
        m_progressBar = CityPassProgressBar.Add(frame.AddRect("Progress", new Vector2(0f, 2f), Vector2.Zero));
    }
}
