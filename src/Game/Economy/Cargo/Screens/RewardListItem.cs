namespace Ironvale.Game;

/// <summary>One reward of an opened crate as a small card with its amount.</summary>
public sealed class RewardListItem : Behaviour
{
    [Authored] public RewardFace? Face { get; private set; }

    /// <summary>Hidden: the card has no room for it.</summary>
    [Authored] public Text? NameText { get; private set; }

    [Authored] public Text? MultiplierText { get; private set; }

    public void InitWithCurrency(CurrencyType type, int amount) =>
        Show(SpriteLoader.GetCurrencyImage(type), LocUtil.LocalizeEnum(type, CurrencyType.Gold, "Intel"), amount);

    public void InitWithItem(ItemData item, int count) => Show(SpriteLoader.GetNamedImage(item.GetImageKey()), item.GetLocalTextName(), count);

    public void InitWithCard(string cardName, int amount)
    {
        if (Str.IsEmpty(cardName))
            Log.Error("RewardCard.InitWithCardInfo() Card has no type");
        else if (CardDB.GetCardDataByName(cardName) is { } card)
            Show(SpriteLoader.GetImage(card.m_CoreID), card.GetTextName(), amount, card);
        else
            Log.Error("RewardCard.InitWithCardInfo() No data for card " + cardName);
    }

    public void InitWithCargo(string cargoID, int amount)
    {
        if (CargoShipmentContentsDB.TryGet(cargoID, out CargoShipmentContents? cargo))
            Show(SpriteLoader.GetCargoImageFromGrade(cargoID), LocUtil.Localize(cargo.Title), amount);
    }

    private void Show(Sprite? sprite, string name, int amount, SquadData? card = null)
    {
        Face!.Show(sprite, card);
        LocUtil.AssignText(NameText, name);
        LocUtil.AssignText(MultiplierText, "+" + Core.Util.FormatNumber(amount));
    }
}
