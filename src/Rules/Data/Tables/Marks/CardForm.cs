namespace Ironvale.Rules;

/// <summary>Cards are named alone or together with their level.</summary>
public enum CardForm
{
    Core,
    Full,
}
