using System.Runtime.InteropServices;
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// A reusable filter over the units of a battle: switch conditions on with the setters, then run it. Results accumulate
/// until <see cref="Clear"/>.
/// </summary>
public sealed partial class UnitQuery
{
    private const int CAPACITY = 100;

    /// <summary>Metres that a wall beside the position counts as farther away for <see cref="PickTarget"/>.</summary>
    private const float WALL_HANDICAP = 5;

    /// <summary>Metres around a body that still count as pointing at it, so that a soldier is found in front of a large building.</summary>
    private const float POINTING_TOLERANCE = 1;

    private readonly List<Unit?> m_Units;
    private readonly UnitIndex? m_Index;
    private readonly List<Unit> m_Candidates = new(CAPACITY);
    private readonly List<Unit> m_Result = new(CAPACITY);
    private readonly List<(float SqrDistance, int Candidate)> m_SortedResult = new(CAPACITY);

    /// <param name="units">May hold null slots.</param>
    /// <param name="index">Over the same list; without it every run visits all units.</param>
    public UnitQuery(List<Unit?> units, UnitIndex? index = null)
    {
        m_Units = units;
        m_Index = index;
        Clear();
    }

    /// <summary>Which point of a unit the range, cone and capsule tests use.</summary>
    public enum CollisionType
    {
        Unit,
        Root,
        Move,
    }

    /// <summary>Back to selecting all living units.</summary>
    public void Clear()
    {
        m_Mask = m_SoldierClassMask = m_ObjectiveMask = 0;
        m_CollisionType = CollisionType.Unit;
        m_Result.Clear();
        m_IgnoreIDs.Clear();
        m_AllowedIDs.Clear();
        m_Processes.Clear();
        SetAlive(true);
    }

    /// <summary>Appends the passing units in slot order, until the list holds <paramref name="max"/> when that is above 0.</summary>
    public void Query(List<Unit> result, int max = 0)
    {
        foreach (Unit unit in FindCandidates())
        {
            if (max > 0 && result.Count >= max)
                return;
            if (Filter(unit))
                result.Add(unit);
        }
    }

    /// <returns>The query's own list, valid until the next <see cref="Clear"/>.</returns>
    public List<Unit> Query(int max = 0)
    {
        Query(m_Result, max);
        return m_Result;
    }

    public List<Unit> QuerySingle() => Query(1);

    /// <summary>The passing units, nearest first; slot order decides between equal distances.</summary>
    /// <inheritdoc cref="Query(int)"/>
    public List<Unit> SortedQuery(Vector3 position, int max = 0)
    {
        List<Unit> candidates = FindCandidates();
        m_SortedResult.Clear();
        for (int i = 0; i < candidates.Count; i++)
        {
            if (Filter(candidates[i]))
                m_SortedResult.Add((Util.SqrDistanceXZ(position, candidates[i].GetPosition()), i));
        }

        CollectionsMarshal.AsSpan(m_SortedResult).Sort();
        int count = max > 0 ? Math.Min(max, m_SortedResult.Count) : m_SortedResult.Count;
        for (int i = 0; i < count; i++)
            m_Result.Add(candidates[m_SortedResult[i].Candidate]);
        return m_Result;
    }

    /// <summary>
    /// The one passing unit that a player means by pointing at a position: the nearest by its body. Walls stand in front of most buildings,
    /// so one is meant only right at the position, or where nothing else is near.
    /// </summary>
    /// <inheritdoc cref="Query(int)"/>
    public List<Unit> PickTarget(Vector3 position)
    {
        Unit? target = FindCandidates().Where(Filter)
            .MinBy(unit => (GetPointingError(position, unit), BraskUtil.IsWall(unit), Util.SqrDistanceXZ(position, unit.GetPosition())));
        if (target != null)
            m_Result.Add(target);
        return m_Result;
    }

    /// <summary>The first passing unit in slot order, or null.</summary>
    public Unit? Exists()
    {
        foreach (Unit unit in FindCandidates())
        {
            if (Filter(unit))
                return unit;
        }

        return null;
    }

    public Vector3 GetCollisionTestPos(Unit unit) => m_CollisionType switch
    {
        CollisionType.Root => unit.GetRootPosition(),
        CollisionType.Move => unit.GetDestination(),
        _ => unit.GetPosition(),
    };

    private static float GetPointingError(Vector3 position, Unit unit)
    {
        float distance = BraskUtil.DistanceToUnit(position, unit);
        return !BraskUtil.IsWall(unit) ? MathF.Max(distance - POINTING_TOLERANCE, 0) : distance > 0 ? distance + WALL_HANDICAP : 0;
    }

    /// <summary>The index knows where units are, not where they are heading.</summary>
    private List<Unit> FindCandidates()
    {
        if (m_Index != null && Has(RANGE) && m_CollisionType != CollisionType.Move)
        {
            m_Index.Collect(m_RangePosition, m_Range, m_Candidates);
            return m_Candidates;
        }

        m_Candidates.Clear();
        foreach (Unit? unit in m_Units)
        {
            if (unit != null)
                m_Candidates.Add(unit);
        }

        return m_Candidates;
    }
}
