namespace Ironvale.Rules;

/// <summary>The face a speaker makes.</summary>
public enum ConvoExpression
{
    Neutral,
    Mad,
    Happy,
    Happy2,
    Grumpy,
}
