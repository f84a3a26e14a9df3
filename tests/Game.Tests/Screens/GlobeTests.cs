/*
 * Drives the globe screen through simulated clicks, first on places and then on the left arrow,
 * and reads the current index after letting frames pass.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Game.Tests.Ui;
using Tallbrook.Screens;

namespace Tallbrook.Game.Tests.Screens;

public sealed class GlobeTests
{
    [Fact]
    public void Buttons_wrap_around_and_taps_choose_only_places_on_the_near_side()
    {
        using TestScreen screen = new("globe");
        WorldUIManager globe = screen.Find<WorldUIManager>();
        Transform harbour = globe.Transform.Find("WorldRoot/World/Location_Harbour")!;
        screen.Host.Step(120);
        // The index must still be 0 after this tap, while the same kind of tap on the harbour
        // moves it to 1.
        screen.Click(globe.Transform.Find("WorldRoot/World/Location_Market")!);
        Assert.Equal(0, globe.GetCurrentIndex());

        screen.Click(harbour);
        screen.Host.Step(180);
        Assert.Equal(1, globe.GetCurrentIndex());
        Assert.True(harbour.Position is { X: > -0.3f and < 0.3f, Y: > -0.5f and < 0.5f, Z: < 0f });

        // From 1 the two steps go to 0 and then round to 3.
        screen.Click("arrow_left");
        screen.Click("arrow_left");
        Assert.Equal(3, globe.GetCurrentIndex());
    }
}
