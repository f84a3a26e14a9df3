/*
 * Hands the address to the platform on a click, but only if it is absolute and uses http or https;
 * anything else, such as an empty text, is logged as an error and opens nothing.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Opens a web address when it is clicked.</summary>
public sealed class Hyperlink : Component, IPointerHandler
{
    public string URL { get; set; } = "";

    public void OnPointerClick(Vector2 pixel)
    {
        // Other schemes could start any program.
        if (!Uri.TryCreate(URL, UriKind.Absolute, out Uri? address) || address.Scheme is not ("https" or "http"))
        {
            EngineLog.Error($"\"{URL}\" is no web address.", this);
            return;
        }

        EngineLog.Info($"Opening URL: {URL}");
        EngineHost.Current.Platform.OpenUrl(address);
    }
}
