namespace Ironvale.Game.Core;

/// <summary>Gives its object the behaviours of some templates when it is created.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class SharedBehaviour : Behaviour
{
    public Util.DuplicateBehaviourMode m_Mode;
    public Template?[] m_SharedBehaviours = [];

    protected override void WhenCreated()
    {
        foreach (Template? shared in m_SharedBehaviours)
        {
            if (shared != null)
                Util.DuplicateBehaviours(Object, shared.Root, m_Mode);
            else
                Log.Error($"{Name} has a shared behaviour that is null");
        }
    }
}
