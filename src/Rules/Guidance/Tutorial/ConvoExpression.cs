namespace Ironvale.Rules;

/// <summary>A speaker's facial expression.</summary>
public enum ConvoExpression
{
    Neutral,
    Mad,
    Happy,
    Happy2,
    Grumpy,
}
