/*
 * Builds the popup in code and keeps it inactive until it is wanted. Add makes the canvas with its
 * frame, text and button and hands the parts to the component, so it must come before Show. Show
 * activates the object, fills in the message, fades it in and connects the button. A press asks
 * the platform to open the store page, and the message changes if that fails.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>Tells the player that his build is too old. There is no way past it.</summary>
public sealed class UpdateWallPopup : Component
{
    private const string DefaultMessage = "Please update your game to make sure you get the best experience!";
    private const float FadeSeconds = 0.5f;

    private static readonly Uri s_storePage = new("https://play.google.com/store/apps/details?id=com.norbelgames.tallbrook");

    private CanvasGroup m_group = null!;
    private UiText m_message = null!;
    private Button m_storeButton = null!;

    public static UpdateWallPopup Add(Camera camera)
    {
        Canvas canvas = UiParts.AddCanvas("UpdateWall", camera);
        // Switched off before any part is added, so that nothing is seen until Show.
        canvas.SceneObject.SetActive(false);
        canvas.SortingOrder = 1;
        Transform root = canvas.Transform;
        root.AddFrame(new Vector2(PopupKit.Width, 680f));
        root.AddRibbon("New Version", place: new Vector2(0f, 324f));
        UiText message = root.AddParagraph("", place: new Vector2(0f, 90f));
        Button store = root.AddButton("Update", place: new Vector2(0f, -170f));
        message.SceneObject.Name = "Text_Message";
        store.SceneObject.Name = "Button_Store";
        CanvasGroup group = canvas.SceneObject.AddComponent<CanvasGroup>();
        return canvas.SceneObject.AddComponent<UpdateWallPopup>(p =>
        {
            p.m_group = group;
            p.m_message = message;
            p.m_storeButton = store;
        });
    }

    public void Show(string? message)
    {
        SceneObject.SetActive(true);
        // Null, empty and blank messages all give the default text.
        m_message.Text = string.IsNullOrWhiteSpace(message) ? DefaultMessage : message;
        // The fade needs a start at 0; it then takes half a second to reach 1.
        m_group.Alpha = 0f;
        m_group.JTAlpha(1f, FadeSeconds, JTEase.OutQuad);
        m_storeButton.Clicked.Add(OnStoreClicked);
    }

    public void OnStoreClicked()
    {
        Log.Message($"Opening {s_storePage}");
        // False means that no page was opened, so the text names the host for the player to find
        // by himself.
        if (!EngineHost.Current.Platform.OpenUrl(s_storePage))
            m_message.Text = $"No program here opens web pages. The new version is at {s_storePage.Host}.";
    }
}
