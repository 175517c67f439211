/*
 * Keeps one float per parameter, whatever its kind, in an array parallel to the definitions.
 * Callers get and set values by name hash, whereas conditions carry an index into the arrays, so
 * they must have been built against the same parameter order. Transitions are tested with Hold,
 * and TakeTriggers then resets the triggers they used.
 */
namespace Ironvale.Engine;

/// <summary>The current values of one animator's parameters.</summary>
internal sealed class AnimatorParameters
{
    private readonly AnimatorParameter[] m_Parameters;
    private readonly float[] m_Values;

    public AnimatorParameters(AnimatorParameter[] parameters)
    {
        m_Parameters = parameters;
        m_Values = new float[parameters.Length];
        for (int i = 0; i < parameters.Length; i++)
            m_Values[i] = parameters[i].Default;
    }

    /// <summary>Incremented whenever a value changes.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// An unknown name reads as 0, the same as an unset parameter.
    /// </summary>
    public float Get(NameHash name)
    {
        int place = Find(name);
        return place < 0 ? 0 : m_Values[place];
    }

    /// <summary>Unknown names and parameters of another kind are ignored.</summary>
    public void Set(NameHash name, AnimatorParameterKind kind, float value)
    {
        int place = Find(name);
        if (place >= 0 && m_Parameters[place].Kind == kind)
            Change(place, value);
    }

    /// <summary>
    /// All conditions must hold, so an empty list gives true.
    /// </summary>
    public bool Hold(AnimatorCondition[] conditions)
    {
        foreach (AnimatorCondition condition in conditions)
        {
            if (!condition.Holds(m_Values[condition.Parameter]))
                return false;
        }

        return true;
    }

    /// <summary>Whether any of the conditions tests a trigger.</summary>
    public bool NeedTrigger(AnimatorCondition[] conditions)
    {
        foreach (AnimatorCondition condition in conditions)
        {
            if (m_Parameters[condition.Parameter].Kind == AnimatorParameterKind.Trigger)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Resets only the triggers these conditions name; bools and numbers keep their values.
    /// </summary>
    public void TakeTriggers(AnimatorCondition[] conditions)
    {
        foreach (AnimatorCondition condition in conditions)
        {
            if (m_Parameters[condition.Parameter].Kind == AnimatorParameterKind.Trigger)
                Change(condition.Parameter, 0);
        }
    }

    /// <summary>
    /// Writes after construction go through here, so setting an equal value leaves Version alone.
    /// </summary>
    private void Change(int place, float value)
    {
        if (m_Values[place] == value)
            return;
        m_Values[place] = value;
        Version++;
    }

    /// <summary>
    /// Returns the first match, or -1.
    /// </summary>
    private int Find(NameHash name)
    {
        for (int i = 0; i < m_Parameters.Length; i++)
        {
            if (m_Parameters[i].Hash == name.Value)
                return i;
        }

        return -1;
    }
}
