namespace Ironvale.Game;

/// <summary>Decides whether a node of an <see cref="ActTree"/> may be chosen.</summary>
public class ActCondition : DataAsset
{
    public int m_NodeID;
    public int m_Order;

    protected ActTreeRT? Tree { get; private set; }

    protected ActNodeRT? Node { get; private set; }

    public static int GetContextMask() => 1;

    public int GetNodeID() => m_NodeID;

    public int GetOrder() => m_Order;

    /// <summary>The order in an editor: the highest first, then by name.</summary>
    public virtual int CompareTo(object? other) => other switch
    {
        ActCondition condition when condition.m_Order != m_Order => condition.m_Order.CompareTo(m_Order),
        ActCondition condition => string.CompareOrdinal(Name, condition.Name),
        _ => 0,
    };

    /// <summary>Such a condition is never polled.</summary>
    public virtual bool RequiresEvent() => false;

    /// <summary>It is evaluated once in this many polls.</summary>
    public virtual int GetPolingFrequency() => 2;

    public virtual bool Evaluate(ActParams parameters) => true;

    public void Initialize(ActTreeRT tree, ActNodeRT node, ActParams parameters)
    {
        Tree = tree;
        Node = node;
        OnInitialize(parameters);
    }

    public void StateEnter(ActParams parameters) => OnStart(parameters);

    public void StateExit() => OnEnd();

    public override string ToString() => GetType().Name;

    protected virtual void OnInitialize(ActParams parameters)
    {
    }

    protected virtual void OnStart(ActParams parameters)
    {
    }

    protected virtual void OnEnd()
    {
    }
}
