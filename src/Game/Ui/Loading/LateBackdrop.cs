using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Keeps a large picture in memory only while it is shown. Until it is there, the image has the colour of the sky.</summary>
internal sealed class LateBackdrop : Component
{
    private static readonly Color s_sky = Color.FromHex("#8fcdee");

    private AssetRequest<Sprite> m_request = null!;

    public UiImage Image { get; set; } = null!;

    public string Sprite { get; set; } = "";

    protected override void OnEnabled()
    {
        Image.Color = s_sky;
        m_request = EngineHost.Current.Assets.LoadLater<Sprite>(Sprite);
        m_request.Completed += request => (Image.Sprite, Image.Color) = (request.Result, Color.White);
    }

    protected override void OnDisabled()
    {
        Image.Sprite = null;
        m_request.Release();
    }
}
