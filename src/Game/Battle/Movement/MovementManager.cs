namespace Ironvale.Game;

/// <summary>Grants units their destinations, a few searches at a time, so that no two are sent to the same spot.</summary>
public sealed partial class MovementManager : Behaviour
{
    /// <summary>Per frame of 1/30 s, whatever the real frame rate.</summary>
    public const int MAX_REQUESTS_PER_FRAME = 3;
    public const int MAX_FAILS = 3;

    private static MovementManager? s_Instance;

    private readonly List<MoveRequest> m_Requests = new(100);
    private readonly List<SortableItem<float, MoveRequest>> m_SortedRequests = new(MAX_REQUESTS_PER_FRAME);
    private readonly List<MoveRequest> m_DoneRequests = new(MAX_REQUESTS_PER_FRAME);
    private readonly Stack<MoveRequest> m_SpareRequests = new(100);

    public override int Order => -90;

    public static MovementManager GetInstance()
    {
        if (!s_Instance.Exists())
            s_Instance = World.Create("MovementManager").Add<MovementManager>();
        return s_Instance;
    }

    /// <summary>
    /// The answer arrives through <see cref="PathfindingAI.MoveRequestProcessed"/>. A request that the unit still waits for is replaced.
    /// </summary>
    public void RequestMove(Unit unit, Vector3 attackTarget, bool getCloseToTarget, float searchSize)
    {
        MoveRequest? request = m_Requests.Find(pending => pending.Unit == unit);
        if (request == null)
        {
            request = m_SpareRequests.TryPop(out MoveRequest? spare) ? spare : new MoveRequest();
            m_Requests.Add(request);
        }

        request.Reset(unit, Util.Vector3To2(attackTarget), getCloseToTarget, searchSize);
    }

    protected override void EachFrame()
    {
        if (Time.Beats == 0 || m_Requests.Count == 0)
            return;
        SearchRequests(MAX_REQUESTS_PER_FRAME * Time.Beats);
        GrantFoundSpots();
        foreach (MoveRequest request in m_DoneRequests)
        {
            m_Requests.Remove(request);
            m_SpareRequests.Push(request);
        }

        m_SortedRequests.Clear();
        m_DoneRequests.Clear();
    }

    /// <summary>Starts at a random request, so that none is starved by the budget.</summary>
    private void SearchRequests(int budget)
    {
        int start = Rng.Shared.Int(0, m_Requests.Count);
        for (int i = 0; i < m_Requests.Count; i++)
        {
            MoveRequest request = m_Requests[(start + i) % m_Requests.Count];
            if (!request.IsWanted)
                m_DoneRequests.Add(request);
            else if (budget-- > 0)
                Search(request);
        }
    }

    private void Search(MoveRequest request)
    {
        if (request.Search())
        {
            m_SortedRequests.Add(new SortableItem<float, MoveRequest>(request.Distance, request));
            return;
        }

        if (!request.Failed())
            return;

        // No warning, and not for each attempt: a crowd round one target causes this in any battle.
        Log.Info($"MovementManager.Update() Can't find a good move for {request.Unit.Name} {Time.Now}");
        Answer(request, success: false);
    }

    /// <summary>Of two clashing spots, the one nearer to its unit wins; the other request searches again later.</summary>
    private void GrantFoundSpots()
    {
        m_SortedRequests.Sort();
        for (int i = 0; i < m_SortedRequests.Count; i++)
        {
            if (IsClearOfEarlierUnits(i))
                Answer(m_SortedRequests[i].GetValue(), success: true);
        }
    }

    private bool IsClearOfEarlierUnits(int index)
    {
        MoveRequest request = m_SortedRequests[index].GetValue();
        float radius = request.Unit.GetHitBoxRadius();
        for (int i = index - 1; i >= 0; i--)
        {
            if (!CombatDestinationFind.CheckAgainstUnit(request.FoundPos, radius, m_SortedRequests[i].GetValue().Unit))
                return false;
        }

        return true;
    }

    private void Answer(MoveRequest request, bool success)
    {
        // An earlier answer in this frame may have stopped the same unit.
        if (request.IsWanted)
            request.Unit.GetPathing()!.MoveRequestProcessed(success, request.FoundPos);
        m_DoneRequests.Add(request);
    }
}
