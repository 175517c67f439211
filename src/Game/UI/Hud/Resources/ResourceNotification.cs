namespace Ironvale.Game;

/// <summary>Says how much of a currency has come.</summary>
public sealed class ResourceNotification : Behaviour
{
    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? Amount { get; private set; }

    public void Initialize(long amount, CurrencyType type)
    {
        Icon!.Sprite = SpriteLoader.GetCurrencyImage(type);
        LocUtil.AssignText(Amount, $"+{amount}");
    }
}
