using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One reward of an opened crate as a small card with its amount.</summary>
public sealed class RewardListItem : Behaviour
{
    /// <summary>The size of the name in canvas units, and the largest before scaling, for which there is room.</summary>
    private const float NAME_SIZE = 15, LARGEST_NAME = 20;

    private const float AMOUNT_SIZE = 21, SMALLEST_AMOUNT = 15, LARGEST_AMOUNT = 28;

    [Authored] public RewardFace? Face { get; private set; }

    /// <summary>Below the card, on a ground that is hidden, like the badge, until it is labelled.</summary>
    [Authored] public Text? NameText { get; private set; }

    [Authored] public Text? MultiplierText { get; private set; }
    [Authored] public SceneObject? NewBadge { get; private set; }

    /// <summary>The card can have its next level now.</summary>
    [Authored] public SceneObject? LevelUpSign { get; private set; }

    /// <summary>How many of the copies for its next level the player has; hidden for anything but cards.</summary>
    [Authored] public ProgressBar? Copies { get; private set; }

    public void ShowCopies(float share)
    {
        Copies!.Object.Active = true;
        Copies.Value = share;
    }

    /// <param name="isNew">Whether the player gets this card for the first time.</param>
    /// <param name="canLevelUp">Whether it can have its next level with these copies.</param>
    /// <param name="scale">At which the item is shown; the name stays legible in a full crate.</param>
    public void Label(bool isNew, bool canLevelUp, float scale)
    {
        NameText!.Size = Math.Clamp(NAME_SIZE / scale, NAME_SIZE, LARGEST_NAME);
        NameText.Transform.Parent!.Object.Active = true;
        FitAmount(scale);
        NewBadge!.Active = isNew;
        LevelUpSign!.Active = canLevelUp;
    }

    /// <summary>Keeps the amount legible on a small card.</summary>
    public void FitAmount(float scale) => MultiplierText!.Size = Math.Clamp(SMALLEST_AMOUNT / scale, AMOUNT_SIZE, LARGEST_AMOUNT);

    public void InitWithCurrency(CurrencyType type, int amount)
    {
        Face!.Show(type, amount);
        Write(LocUtil.LocalizeEnum(type, CurrencyType.Gold, "Intel"), amount);
    }

    public void InitWithItem(ItemData item, int count) =>
        Show(SpriteLoader.GetNamedImage(item.GetImageKey()), item.GetLocalTextName(), count, goods: Niche.KindOf(item));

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
            Show(SpriteLoader.GetCargoImageFromGrade(cargoID), LocUtil.Localize(cargo.Title), amount, goods: Goods.Crates);
    }

    private void Show(Sprite? sprite, string name, int amount, SquadData? card = null, Goods goods = Goods.Tools)
    {
        Face!.Show(sprite, card, goods);
        Write(name, amount);
    }

    private void Write(string name, int amount)
    {
        LocUtil.AssignText(NameText, name);
        LocUtil.AssignText(MultiplierText, "+" + Core.Util.FormatNumber(amount));
    }
}
