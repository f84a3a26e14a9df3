using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

/// <summary>Sorting orders on the layer of the screens, from back to front.</summary>
public static class CanvasOrder
{
    public const int Page = 10;
    public const int Bars = 50;

    /// <summary>Of an event's own page. It covers the icons that still fly into the buttons of the home screen.</summary>
    public const int EventPage = Bars + 11;

    public const int Tutorial = 80;
    public const int AboveTutorial = 90;
    public const int Rewards = 600;
    public const int Warning = 700;

    /// <summary>What only developers see.</summary>
    public const int Tools = 800;
    public const int Blocker = 30000;

    /// <summary>From 100 to 500.</summary>
    public static int Of(UILayer layer) => 100 * ((int)layer + 1);
}
