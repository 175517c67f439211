namespace Ironvale.Game;

/// <summary>Shows a gained amount of a currency.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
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
