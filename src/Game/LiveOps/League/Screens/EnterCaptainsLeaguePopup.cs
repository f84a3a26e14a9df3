/*
 * Invites the player into the Captains League, or back into a league that is already running. Add
 * builds the frame and hands the picture and the text to the popup. Before a show,
 * CaptainsLeagueUtility.IsActive decides the wording and the poster starts to load. The action
 * button starts the event if none is active, then enters the league's scene and closes the popup.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Invites a player who has won every level to the league. Only here does he begin one himself.</summary>
public sealed class EnterCaptainsLeaguePopup : Popup, IEventHandler<CaptainsLeagueEventEndedEvent>
{
    private readonly AddressableSpriteLoader m_bgLoader = new("league/poster");

    private UiImage m_bgImage = null!;
    private UiText m_text = null!;

    public static EnterCaptainsLeaguePopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "EnterCaptainsLeaguePopup", "Captains League", Hue.Violet);
        UiImage picture = kit.Body.AddImage("ui/white", Vector2.Zero, new Vector2(PopupKit.InnerWidth, 560f));
        picture.Transform.AddIcon("league/ship", 500f, new Vector2(0f, 8f));
        UiText text = kit.Body.AddParagraph("");
        kit.AddActionButton("Set sail");
        return kit.Finish<EnterCaptainsLeaguePopup>(popup => (popup.m_bgImage, popup.m_text) = (picture, text));
    }

    public void OnEventReceived(ref CaptainsLeagueEventEndedEvent evt)
    {
        // The image gives up the sprite first, so that it does not go on drawing one the loader
        // has released.
        m_bgImage.Sprite = null;
        m_bgLoader.UnloadBgSprite();
    }

    protected override void OnCreated() => this.Listen<CaptainsLeagueEventEndedEvent>();

    protected override void OnBeforeShow()
    {
        m_text.Text = CaptainsLeagueUtility.IsActive
            ? "Your league awaits you!\nSee how you rank\namong the captains."
            : "You have won every level!\nNow sail against other captains\nfor great prizes.";
        // Not awaited, so the popup need not wait for the poster to open.
        LoadPictureAsync().Forget();
    }

    protected override void OnActionButtonClicked()
    {
        // The flag is set to true below, so its old value is kept: it decides whether the event
        // must be started and tells EnterLeagueScene whether the league was already running.
        bool wasEventActive = CaptainsLeagueUtility.IsActive;
        if (!wasEventActive)
            CaptainsLeagueManager.Instance.OnEventStart().Forget();
        CaptainsLeagueUtility.IsActive = true;
        CaptainsLeagueSceneManager.Instance.EnterLeagueScene(wasEventActive);
        ExitPopup();
    }

    private async Promise LoadPictureAsync() => m_bgImage.Sprite = await m_bgLoader.GetOrLoadBgSpriteAsync();
}
