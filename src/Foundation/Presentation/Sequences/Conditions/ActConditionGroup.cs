/*
 * Evaluates the conditions of a node as a flat list, read from left to right in the order of
 * Add(). Initialize() derives from them how often the group is polled; until then PoleConditions()
 * returns false.
 */
namespace Ironvale.Game;

/// <summary>The conditions of one node: alternatives that are separated by <see cref="OrCondition"/>, each of which must hold entirely.</summary>
public sealed class ActConditionGroup
{
    private const int NEVER = -1;

    private readonly List<ActCondition> m_Conditions = [];
    private int m_PolingFrequency = NEVER;
    private int m_TimeSlicing;

    /// <summary>
    /// The caller lowers the chance by the weight of each sibling it passes. With weights 10 and
    /// 30, a draw of 25 fails the first and reaches the second as 15. A draw of 5 belongs to the
    /// first; if that is refused for another reason, the second sees -5 and is refused too.
    /// </summary>
    public static bool EvaluateCondition(ActCondition condition, ActParams parameters, float weightedChance) =>
        condition is RandomCondition random ? weightedChance > -Util.EPSILON && weightedChance < random.m_Weight : condition.Evaluate(parameters);

    public IReadOnlyList<ActCondition> GetConditions() => m_Conditions;

    public float GetRandomWeight() => m_Conditions.OfType<RandomCondition>().FirstOrDefault()?.m_Weight ?? -1;

    public void Add(ActCondition condition) => m_Conditions.Add(condition);

    public void Initialize(ActTreeRT tree, ActNodeRT node, ActParams parameters)
    {
        m_PolingFrequency = int.MaxValue;
        foreach (ActCondition condition in m_Conditions)
        {
            condition.Initialize(tree, node, parameters);
            // The smallest value wins, and NEVER is below any positive frequency, so a single
            // condition that needs an event stops polling for the whole group.
            m_PolingFrequency = Math.Min(m_PolingFrequency, condition.RequiresEvent() ? NEVER : condition.GetPolingFrequency());
        }
    }

    public void StateEnter(ActParams parameters)
    {
        // Makes the first poll after entering evaluate at once. With a frequency of 2, polls 1, 3
        // and 5 evaluate and those between return false.
        m_TimeSlicing = m_PolingFrequency;
        foreach (ActCondition condition in m_Conditions)
            condition.StateEnter(parameters);
    }

    public void StateExit() => m_Conditions.ForEach(static condition => condition.StateExit());

    public bool PoleConditions(ActParams parameters)
    {
        if (m_PolingFrequency < 0 || ++m_TimeSlicing < m_PolingFrequency)
            return false;
        m_TimeSlicing = 0;
        return EvaluateConditions(parameters, 0);
    }

    public bool EvaluateConditions(ActParams parameters, float weightedChance)
    {
        bool result = true, negate = false;
        foreach (ActCondition condition in m_Conditions)
        {
            switch (condition)
            {
                case OrCondition when result:
                    return true;
                case OrCondition:
                    result = true;
                    break;
                case NotCondition:
                    negate = true;
                    break;
                default:
                    // Once an alternative has failed, its remaining conditions aren't evaluated,
                    // but the negation is still used up. For A, Or, Not, B with both false, A
                    // fails, Or starts afresh and the negated B gives true.
                    result = result && negate != EvaluateCondition(condition, parameters, weightedChance);
                    negate = false;
                    break;
            }
        }

        return result;
    }
}
