using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a reward in a card frame: a card's portrait with its rarity and cost, or the icon of anything else.</summary>
public sealed class RewardFace : Behaviour
{
    /// <summary>What the image of a person who leans out shows above that of a card, as a multiple of its width.</summary>
    public const float HEADROOM = .55f;

    private const float HEIGHT = 1.5f;

    [Authored] public Image? Frame { get; private set; }
    [Authored] public Image? Portrait { get; private set; }
    [Authored] public Image? Icon { get; private set; }

    /// <summary>The ground of everything but cards, whose frame has its own.</summary>
    [Authored] public Niche? Niche { get; private set; }

    /// <summary>Shows a currency.</summary>
    [Authored] public ResourcePile? Pile { get; private set; }

    /// <summary>One for each rarity; a card shows as many as its rarity counts.</summary>
    [Authored] public Image[] Marks { get; private set; } = [];

    /// <summary>Cuts off what is outside of the frame.</summary>
    [Authored] public Mask? Window { get; private set; }

    /// <summary>Optional.</summary>
    [Authored] public Text? Cost { get; private set; }

    /// <summary>A longer number makes a larger heap.</summary>
    public void Show(CurrencyType currency, int amount)
    {
        Show(null);
        Niche!.Show(Niche.KindOf(currency));
        Pile!.Show(currency, (amount.ToString().Length + 1f) / Pile.Pieces.Length);
    }

    /// <param name="sprite">The portrait of the card, or the image of something else.</param>
    /// <param name="card">Null for anything else.</param>
    /// <param name="goods">What else it is.</param>
    public void Show(Sprite? sprite, SquadData? card = null, Goods goods = Goods.Tools)
    {
        Rarity rarity = card?.m_Rarity ?? Rarity.Common;
        Frame!.Sprite = Sprites.Find($"Card_{rarity}");
        Niche!.Object.Active = card == null;
        Niche.Show(goods);
        Pile!.Object.Active = false;
        Portrait!.Sprite = Icon!.Sprite = sprite;
        Portrait.Object.Active = sprite != null && card != null;
        Icon.Object.Active = sprite != null && card == null;
        foreach ((int index, Image mark) in Marks.Index())
        {
            mark.Sprite = Sprites.Find($"Mark_{rarity}");
            mark.Object.Active = card != null && index <= (int)rarity;
        }

        Cost?.Transform.Parent!.Object.Active = card is SoldierData;
        if (card is SoldierData soldier)
            LocUtil.AssignText(Cost, $"{soldier.m_CostAP}");
    }

    /// <summary>Lets a person lean out of the frame with all that they hold; anything else stays within.</summary>
    public void LeanOut(Sprite? risen)
    {
        var place = (RectTransform)Portrait!.Transform;
        float room = risen == null ? 0 : HEADROOM;
        place.Pivot = place.Pivot with { Y = HEIGHT / (HEIGHT + room) };
        place.SizeDelta = place.SizeDelta with { Y = place.SizeDelta.X * (HEIGHT + room) };
        Window!.Padding = Window.Padding with { W = risen == null ? 0 : -place.SizeDelta.Y };
        if (risen != null)
            Portrait.Sprite = risen;
    }
}
