namespace Ironvale.Rules;

/// <summary>Whether a card is named with or without its level.</summary>
public enum CardForm
{
    Core,
    Full,
}
