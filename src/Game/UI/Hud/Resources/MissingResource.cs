namespace Ironvale.Game;

/// <summary>Shows how much of a currency is missing; hidden if nothing is.</summary>
public sealed class MissingResource : Behaviour
{
    /// <summary>Amounts from this size on are placed below their label.</summary>
    public const long LONG_AMOUNT = 10_000;

    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? Amount { get; private set; }

    public CurrencyType Currency { get; private set; } = CurrencyType.None;

    /// <param name="difference">The missing amount.</param>
    /// <param name="isMultiLine">Places the amount below its label, for large numbers.</param>
    public void Init(CurrencyType currency, long difference, bool isMultiLine)
    {
        Currency = currency;
        Object.Active = difference > 0;
        Icon!.Sprite = SpriteLoader.GetCurrencyImage(currency);
        LocUtil.LocalizeAndAssignText(
            Amount, isMultiLine ? "Text_BUILD_NeedCurrency_MissingLabel_Multi" : "Text_BUILD_NeedCurrency_MissingLabel", Core.Util.FormatNumber(difference));
    }
}
