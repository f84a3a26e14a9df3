/*
 * Builds the full-screen notice that the season is over and ties the payout to its closing. Add
 * lays out the widgets and hands the background image over through the initializer given to
 * Finish, which OnCreated relies on when it blanks the image and hooks the picture's loading into
 * the step before the show. The button does no more than exit; the payout starts in
 * OnExitCompleted.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Says that the season is over. However it is closed, the cycle is paid out afterwards.</summary>
public sealed class CityPassEventEndPopup : Popup
{
    private readonly AddressableSpriteLoader m_bgLoader = new("backgrounds/evening_harbour");

    private UiImage m_bgImage = null!;

    public static CityPassEventEndPopup Add(Transform? parent)
    {
        PopupKit kit = PopupKit.FullScreen(parent, "CityPassEventEnd", Kit.PageBlue);
        UiImage picture = kit.Body.AddFill(Color.FromHex("#8890b8"));
        RectTransform frame = kit.Body.AddFrame(new Vector2(PopupKit.Width, 1040f));
        frame.AddRibbon("Season Over", Hue.Violet, new Vector2(0f, 510f));
        frame.AddRays(620f, new Vector2(0f, 170f));
        frame.AddIcon("ui/chest_violet_open", 400f, new Vector2(0f, 170f));
        frame.AddParagraph("The rewards of every step that you have reached are yours. A few more wins begin the next season!", place: new Vector2(0f, -140f));
        kit.AddActionButton("Continue", place: new Vector2(0f, -360f)).AnswersEscape = true;
        return kit.Finish<CityPassEventEndPopup>(popup => popup.m_bgImage = picture);
    }

    /// <summary>
    /// Nobody waits for the payout. The manager returns early when one is already running or no
    /// cycle is saved, so a repeated call pays nothing twice.
    /// </summary>
    public static void TryCollectEventRewards() => CityPassManager.Instance.TryCollectEventRewardsAsync().Forget();

    [PublicAPI]
    public void Enter() => EnterPopup();

    [PublicAPI]
    public void Exit() => ExitPopup();

    /// <summary>Without its picture the popup opens all the same.</summary>
    public Promise OnBeforeShowAsync() => LoadBGImageAsync();

    /// <summary>
    /// The loader is asked only while the image has no sprite; OnExitCompleted blanks the image, so
    /// the next show asks again.
    /// </summary>
    public async Promise LoadBGImageAsync() => m_bgImage.Sprite ??= await m_bgLoader.GetOrLoadBgSpriteAsync();

    protected override void OnCreated()
    {
        base.OnCreated();
        m_bgImage.Sprite = null;
        SceneObject.GetComponent<UIIdentityOwner>()!.OnBeforeShowPromise += OnBeforeShowAsync;
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        ExitPopup();
    }

    protected override void OnExitCompleted()
    {
        base.OnExitCompleted();
        TryCollectEventRewards();
        // The image lets go of the sprite before the loader unloads it, so that it does not hold a
        // released picture.
        m_bgImage.Sprite = null;
        m_bgLoader.UnloadBgSprite();
    }
}
