namespace Ironvale.Rules;

/// <summary>The field names a card: as text, or as its name id.</summary>
public sealed class CardLinkAttribute(CardKinds kinds, CardForm form = CardForm.Core) : LinkAttribute
{
    public CardKinds Kinds { get; } = kinds;
    public CardForm Form { get; } = form;

    /// <summary>The id that means "no card".</summary>
    public int None { get; init; } = CardData.INVALID_ID;
}
