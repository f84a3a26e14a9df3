using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>What a page of the home screen shows until it has something of its own.</summary>
internal static class ComingSoonPage
{
    public static void Fill(RectTransform page, string title, string icon, string message)
    {
        page.AddRibbon(title).Transform.Parent!.Pin(Alignment.Top, 0f, -150f);
        page.AddRays(1100f, new Vector2(0f, 200f), 0.3f);
        page.AddIcon(icon, 300f, new Vector2(230f, 120f));
        page.AddIcon("ui/otter_neutral", 600f, new Vector2(-120f, 220f));
        page.AddText(message, TextLook.Title, new Vector2(0f, -220f), 1000f);
    }
}
