namespace Ironvale.Rules;

/// <summary>Matches the arguments of an action against those of a track.</summary>
public static class EventProgressionValidator
{
    public static ValidatorResult IsValid(AchievableType trigger, string triggerArg1, string triggerArg2, string userArg1, string userArg2)
    {
        bool isAnyFirst = triggerArg1.Length == 0, isAnySecond = triggerArg2.Length == 0;
        bool namesFirst = !isAnyFirst && triggerArg1 == userArg1, allowsSecond = isAnySecond || triggerArg2 == userArg2;
        return trigger switch
        {
            AchievableType.DealDamageWithUnit => new(namesFirst, namesFirst && allowsSecond, false),
            AchievableType.DealDamageAnyUnit => new(isAnyFirst, isAnyFirst && allowsSecond, false),

            // The two arguments are alternatives, such as two factions or two buildings.
            _ when EventPoints.Counts(trigger) => new(namesFirst, !isAnySecond && triggerArg2 == userArg1, isAnyFirst && isAnySecond),
            _ => ValidatorResult.Invalid,
        };
    }
}
