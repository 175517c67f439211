namespace Ironvale.Game;

/// <summary>Stands beside prices that the player can't pay, and leads to where the missing currency comes from.</summary>
public sealed class GetMoreButton : Behaviour
{
    private CurrencyType m_Type = CurrencyType.None;

    [Authored] public Image? Icon { get; private set; }

    /// <summary>Says where the currency comes from; optional.</summary>
    [Authored] public Text? Origin { get; private set; }

    /// <param name="missing">"None" hides the button.</param>
    public void Show(CurrencyType missing)
    {
        Object.Active = CurrencyOrigin.IsReachable(missing);
        if (!Object.Active || m_Type == missing)
            return;
        m_Type = missing;
        Icon!.Sprite = SpriteLoader.GetCurrencyImage(missing);
        LocUtil.AssignText(Origin, CurrencyOrigin.Describe(missing));
    }

    public void Click() => CurrencyOrigin.GoTo(m_Type);
}
