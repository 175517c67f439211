namespace Ironvale.Game;

/// <summary>Travels down a chain of sequencers and records what became of each node. Subclasses carry data for conditions and tracks.</summary>
public class ActParams
{
    private readonly Dictionary<int, State> m_State = [];
    private bool m_Processed;

    /// <summary>The state of the whole record is the highest that occurs in it.</summary>
    public enum State
    {
        None,
        Processed,
        Interrupted,
        Finished,
        Sequenced,
    }

    public void Process() => m_Processed = true;

    public State GetState()
    {
        if (m_State.Count > 0)
            return m_State.Values.Max();
        return m_Processed ? State.Processed : State.None;
    }

    public void Play(int id)
    {
        if (m_State.GetValueOrDefault(id) == State.Sequenced)
            Log.Error($"{this}.Play() Node {id} already has state {State.Sequenced}");
        else if (id != Act.Node.ROOT_ID)
            m_State[id] = State.Sequenced;
    }

    public void Stop(int id, bool interrupted)
    {
        if (id == Act.Node.ROOT_ID)
            return;
        if (!m_State.TryGetValue(id, out State state))
            Log.Error($"{this}.Stop() Node {id} not found");
        else if (state != State.Sequenced)
            Log.Error($"{this}.Stop() Node {id} is already {state}");
        else
            m_State[id] = interrupted ? State.Interrupted : State.Finished;
    }

    /// <summary>Makes the record usable again.</summary>
    public void Reset()
    {
        if (GetState() == State.Sequenced)
        {
            Log.Error($"{this}.Reset() Cannot reset params that are still sequenced {DebugStateToString()}");
            return;
        }

        m_Processed = false;
        m_State.Clear();
    }

    public string DebugStateToString() => string.Concat(m_State.Select(static node => $"{node.Key} {node.Value}\n"));

    public override string ToString() => "ActParams()";
}
