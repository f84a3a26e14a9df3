/*
 * Checks how a price is written, when a remote catalogue counts, and what the open shop shows,
 * grants and blocks. The catalogue tests first start a TestHome, then put JSON under shop_items_v2
 * in Config, and only then read the catalogue or open the shop. The shop is opened by an
 * InGameShopOpenRequestEvent on the global EventManager, so InGameShopManager has to be added
 * before that event is sent.
 */
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Game.Tests.Board;

namespace Tallbrook.Game.Tests.Economy;

public sealed class ShopTests
{
    /// <summary>
    /// The last row shows that rounding comes before the choice of format: 4.996 becomes 5.00,
    /// which is whole, so the decimals are dropped. The first row expects the third argument, 1.99,
    /// in place of its price of 0. A decimal comma is turned into a point, so the result does not
    /// depend on the culture of the machine.
    /// </summary>
    [Theory]
    [InlineData("", 0, "$ 1.99")]
    [InlineData("SEK", 25, "kr 25")]
    [InlineData("XYZ", 3.5, "XYZ 3.50")]
    [InlineData("EUR", 4.996, "€ 5")]
    public void Prices_have_two_decimals_or_none(string currency, double price, string text) =>
        Assert.Equal(text, CurrencySymbolUtility.GetLocalizedPrice(currency, (decimal)price, 1.99m).Replace(',', '.'));

    /// <summary>
    /// One unknown member, one null item or broken JSON is enough to discard the whole remote
    /// catalogue. The shop then falls back to a list that begins with builders_box.
    /// </summary>
    [Theory]
    [InlineData("""{"Items":[{"StoreId":"a","Category":2}]}""", true)]
    [InlineData("""{"Items":[{"StoreId":"a","Colour":2}]}""", false)]
    [InlineData("""{"Items":[null]}""", false)]
    [InlineData("{", false)]
    public void A_remote_catalogue_counts_only_if_all_of_it_is_understood(string json, bool counts)
    {
        using TestHome home = new();
        Config.Set("shop_items_v2", json);
        Assert.Equal(counts ? "a" : "builders_box", IAPManager.GetRemoteData().Items[0].StoreId);
    }

    [Fact]
    public void The_shop_shows_what_is_on_offer_grants_it_and_closes_the_gap_of_an_offer_that_ends()
    {
        using TestHome home = new();
        DateTime now = EngineHost.Current.Clock.LocalNow;
        const string Goods = """ "Groups":[{"Amount":3,"Keys":[{"Key":"Int_PLB_1"},{"Key":"Int_PLB_2"}]},{"Amount":60,"Keys":[{"Key":"Float_UnlimitedLivesDuration"}]}] """;
        // Only "ending" and "last" are on offer now. The others are held back by a start date, a
        // required level, an exclusion or a lack of goods. Priority 1 puts "ending" above "last"
        // with its 5, although it is listed later.
        Config.Set("shop_items_v2", $$"""
            {"Items":[
              {"StoreId":"last","Priority":5,"GoldAmount":10,{{Goods}},"ActionsToTrigger":[{"Value":"StartUnlimitedLives"}]},
              {"StoreId":"ending","Priority":1,{{Goods}},"EndDate":{"DateTime":"{{now.AddMinutes(1):s}}"} },
              {"StoreId":"coming",{{Goods}},"StartDate":{"DateTime":"{{now.AddDays(1):s}}"} },
              {"StoreId":"later",{{Goods}},"LevelRequired":30},
              {"StoreId":"hidden",{{Goods}},"ExcludeFromShop":true},
              {"StoreId":"empty"}
            ]}
            """);
        InGameShopManager shop = InGameShopManager.Add(new SceneObject("Shared").Transform);
        EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(ShopOpenContext.Lives));
        home.Wait(0.2);
        BaseShopItemView last = shop.ViewsByProductId["last"];
        Assert.Equal(["ending", "last"], shop.ViewsByProductId.Where(view => view.Value.IsRunning).Select(view => view.Key));

        float top = shop.ViewsByProductId["ending"].Transform.Position.Y;
        // Three frames of 30 seconds make 90 seconds, which passes the end of "ending" one minute
        // after the start. Its view leaves and "last" has to move up to the height noted before.
        home.Host.Step(3, 30);
        Assert.Equal(top, last.Transform.Position.Y, 0.001f);

        home.Tap(last.SceneObject.GetComponentInChildren<Button>());
        UserInventory owned = UserInventory.Default;
        // Gains are measured against the default values, as the inventory need not begin at zero:
        // 10 gold, and 3 for each of the two keys that share an amount.
        int[] gains = [.. new[] { owned.GoldVariable, owned.PreLevelBooster1Variable, owned.PreLevelBooster2Variable }.Select(counter => counter.Value - counter.DefaultValue)];
        Assert.Equal([10, 3, 3], gains);
        Assert.True(LivesManager.Instance.HasUnlimitedLives);
    }

    [Fact]
    public void The_open_shop_keeps_the_player_off_the_board_in_every_level()
    {
        using TestBoard board = TestBoard.From("rgby\nbyrg\nrgby");
        InGameShopManager shop = InGameShopManager.Add(new SceneObject("Shared").Transform);
        for (int level = 0; level < 2; level++)
        {
            board.Restart();
            board.Step(120);
            Assert.True(board.Session.InputManager.InputEnabled);
            EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(ShopOpenContext.Hammer));
            // The second request reaches a shop that is already open. A single Close must still
            // give the input back, so the block may not be counted once per request.
            EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(ShopOpenContext.Hammer));
            Assert.False(board.Session.InputManager.InputEnabled);
            shop.Close();
            Assert.True(board.Session.InputManager.InputEnabled);
        }
    }
}
