/*
 * Reads its list from authored content and evaluates it from left to right in one pass, with Not
 * and Or acting as markers between the tests.
 */
namespace Ironvale.Game;

/// <summary>A list of conditions that must all hold, or several such groups separated by Or.</summary>
public sealed class TutorialConditions : IAuthoredValue
{
    public TutorialCondition[] m_Conditions = [];

    public bool Evaluate()
    {
        // A group counts as true until a test fails, so an empty list holds.
        bool groupHolds = true, negate = false;
        foreach (TutorialCondition condition in m_Conditions)
        {
            switch (condition.m_Type)
            {
                case ConditionType.Or when groupHolds:
                    return true;
                case ConditionType.Or:
                    groupHolds = true;
                    break;
                case ConditionType.Not:
                    negate = true;
                    break;
                default:
                    // After a failure, the group's remaining tests are not evaluated. Not flips
                    // just the next test: if A is false, "Not A" gives false != true, which holds.
                    groupHolds = groupHolds && condition.Evaluate() != negate;
                    negate = false;
                    break;
            }
        }

        return groupHolds;
    }

    void IAuthoredValue.Read(ContentNode value) => m_Conditions = [.. value.AsList().Select(Read)];

    private static TutorialCondition Read(ContentNode node)
    {
        try
        {
            return TutorialCondition.Parse(node.AsText());
        }
        catch (FormatException problem)
        {
            // Raised through the node, so the error belongs to the entry with the bad text.
            throw node.Error(problem.Message);
        }
    }
}
