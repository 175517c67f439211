/*
 * Checks how a ResourceBar counts toward an amount over its Duration, and how the wallet variant
 * follows CurrencyManager. A gain announced with StartValueAnimation is held back and released in
 * shares by IncrementAnimation, once per arriving icon. The wallet tests change the shared
 * CurrencyManager, so they initialize it first.
 */
namespace Ironvale.Game.Tests;

public sealed class ResourceBarTests : InterfaceTest
{
    /// <summary>Amounts stay exact, however large; an announced gain waits for its first icon.</summary>
    [Fact]
    public void Glides_to_the_exact_amount()
    {
        Text number = Make<Text>(null);
        RectTransform fill = Make<Image>(Make<Image>(null).Transform).Rect;
        ResourceBar bar = Make<ResourceBar>(null, ("Number", number), ("Picture", Make<Image>(null)), ("Bar", fill), ("Duration", 1f));
        Run(.1);

        // The amount is larger than an int and than float can hold exactly, so rounding would show
        // in the digits; 20 of 40 billion fills the bar to .5.
        bar.SetValues(20_000_000_123, 40_000_000_000);
        Run(.5);
        Assert.InRange(fill.AnchorMax.X, .1f, .4f);

        Run(.6);
        Assert.Equal("20 000 000 123", number.Value);
        Assert.Equal(.5f, fill.AnchorMax.X, .01f);
    }

    [Fact]
    public void Counts_an_announced_gain_as_its_icons_arrive()
    {
        CurrencyManager.Instance.Initialize(new PlayerUpdate { currency = [100] });
        Text number = Make<Text>(null);
        ResourceBar bar = Make<ResourceBar_Wallet>(
            null, ("Type", CurrencyType.HardCurrency), ("Number", number), ("Picture", Make<Image>(null)), ("Duration", .1f));
        Run(.1);
        // Announced before the balance changes: the gain of 400 over 4 icons adds 100 per icon.
        bar.StartValueAnimation(4);
        CurrencyManager.Instance.SetCurrencies("", [500]);
        foreach (string shown in new[] { "200", "300", "400", "500" })
        {
            bar.IncrementAnimation();
            Run(.5);
            Assert.Equal(shown, number.Value);
        }

        bar.StartValueAnimation(2);
        CurrencyManager.Instance.SetCurrencies("", [700]);
        bar.IncrementAnimation();
        Run(.5);
        // One of two icons has arrived, so 600 of 700 is shown, and a new announcement must not
        // release the rest.
        bar.StartValueAnimation(2);
        Run(.1);
        Assert.Equal("600", number.Value);
    }

    [Fact]
    public void Shows_the_balance_that_changed_before_its_start_or_returned_while_it_was_counting()
    {
        CurrencyManager.Instance.Initialize(new PlayerUpdate { currency = [500] });
        Text number = Make<Text>(null);
        Make<ResourceBar_Wallet>(null, ("Type", CurrencyType.HardCurrency), ("Number", number), ("Picture", Make<Image>(null)), ("Duration", 1f));
        CurrencyManager.Instance.SetCurrencies("", [300]);
        Run(.2);
        Assert.Equal("300", number.Value);

        CurrencyManager.Instance.SetCurrencies("", [100]);
        // Half of the one second Duration, so the number is still on its way from 300 to 100 when
        // the balance returns.
        Run(.5);
        Assert.NotEqual("300", number.Value);
        CurrencyManager.Instance.SetCurrencies("", [300]);
        Run(.1);
        Assert.Equal("300", number.Value);
    }
}
