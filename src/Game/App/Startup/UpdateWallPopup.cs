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
        canvas.SceneObject.SetActive(false);
        canvas.SortingOrder = 1;
        Transform root = canvas.Transform;
        root.AddImage("ui/popup", Vector2.Zero, new Vector2(940f, 760f));
        root.AddImage("ui/ribbon", new Vector2(0f, 370f), new Vector2(820f, 190f));
        root.AddText("New version", new Vector2(0f, 382f), 76f, UiParts.OnRed);
        UiText message = root.AddText("", new Vector2(0f, 90f), 52f, UiParts.OnCream);
        (message.SceneObject.Name, message.Layout.IsWrapped, message.RectTransform.SizeDelta) = ("Text_Message", true, new Vector2(760f, 320f));
        Button store = root.AddButton("button_green", new Vector2(0f, -200f), new Vector2(520f, 170f));
        store.SceneObject.Name = "Button_Store";
        store.Content!.AddText("Update", new Vector2(0f, 10f), 76f, UiParts.OnGreen);
        CanvasGroup group = canvas.SceneObject.AddComponent<CanvasGroup>();
        return canvas.SceneObject.AddComponent<UpdateWallPopup>(p => (p.m_group, p.m_message, p.m_storeButton) = (group, message, store));
    }

    public void Show(string? message)
    {
        SceneObject.SetActive(true);
        m_message.Text = string.IsNullOrWhiteSpace(message) ? DefaultMessage : message;
        m_group.Alpha = 0f;
        m_group.JTAlpha(1f, FadeSeconds, JTEase.OutQuad);
        m_storeButton.Clicked.Add(OnStoreClicked);
    }

    public void OnStoreClicked()
    {
        Log.Message($"Opening {s_storePage}");
        EngineHost.Current.Platform.OpenUrl(s_storePage);
    }
}
