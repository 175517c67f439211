namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_ADD_UNITS_BY_LEVEL"/>.</summary>
public class CheatCards
{
    public required CheatCard[] units;
}
