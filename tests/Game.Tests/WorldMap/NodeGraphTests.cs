/*
 * Builds small WorldMapGraphs from strings such as "in>A" and checks which nodes a player can use,
 * how requirements combine, how a graph is written and which graphs are faulty. Make creates and
 * links the graph, Group nests requirements, and Useable lists the open nodes for the shared
 * player context. That context also holds the node states, so completing a node changes what later
 * calls return.
 */
using Ironvale.Game.Graph;

namespace Ironvale.Game.Tests;

public sealed class NodeGraphTests
{
    private readonly WorldMapGraphContext m_Player = new(playerLevel: 5, hqLevel: 3, pvpTier: 1, new() { ["Sea_Tug"] = 2 });

    [Fact]
    public void Completing_nodes_closes_the_other_ways_and_keeps_the_way_walked()
    {
        WorldMapGraph graph = Make("in>A", "in>B", "A>C", "A>D", "B>D", "C>out", "D>out");
        // Both nodes behind the entry are open at first. Completing A closes B, and completing D
        // closes C.
        Assert.Equal("A B", Useable(graph));
        m_Player.SetNodeComplete(graph, graph.GetNode("A")!);
        Assert.Equal("C D", Useable(graph));
        m_Player.SetNodeComplete(graph, graph.GetNode("D")!);

        Assert.Equal("out", Useable(graph));
        // A completed node is written as 2 and a closed one as 1, in the order in which the states
        // were set.
        Assert.Equal("""{"A":2,"B":1,"D":2,"C":1}""", m_Player.ToJson()["NodeStates"]!.ToJsonString());
    }

    [Fact]
    public void A_branch_combines_its_members_and_a_group_everything_below_it()
    {
        // The player has headquarters level 3 and player level 5, so the range 3 to 3 is met and
        // the minimum of 6 is not.
        Requirement met = new HQLevelRequirement { MinLevel = 3, MaxLevel = 3 }, unmet = new PlayerLevelRequirement { MinLevel = 6 };
        WorldMapRequirementGroup either = Group(MeetRequirementType.Any, met, unmet);
        (Requirement[] Members, MeetRequirementType Type, bool IsMet)[] cases =
        [
            ([], MeetRequirementType.All, true),
            ([], MeetRequirementType.Any, false),
            ([met, either], MeetRequirementType.All, true),
            ([Group(MeetRequirementType.All, met, either)], MeetRequirementType.All, false),
            ([new OwnsCardRequirement { CoreID = "Sea_Tug", MinLevel = 2 }], MeetRequirementType.All, true),
            ([new OwnsCardRequirement { CoreID = "Sea_Lien", MinLevel = 0 }], MeetRequirementType.All, false),
        ];

        // A branch asks each member for its own result, so "either" passes there. A group applies
        // its type to everything nested below it: All over met, met and unmet fails. An empty All
        // passes and an empty Any doesn't. A card that the player lacks fails even at a minimum
        // level of 0.
        Assert.All(cases, test =>
            Assert.Equal(test.IsMet, new WorldMapBranch { Requirements = [.. test.Members], RequirementType = test.Type }.MeetsRequirements(m_Player)));
    }

    [Fact]
    public void Objects_are_listed_and_written_branches_first()
    {
        WorldMapGraph graph = Make("in>A", "A>out");
        graph.GetBranches().First().AddRequirement(Group(MeetRequirementType.Any, new PvpTierRequirement { ID = "tier" }));
        // Make linked the graph before this requirement was added, so it has to be linked again.
        graph.Link();

        Assert.Equal(["in>A", "group", "tier", "A>out", "in", "out", "A"], graph.GetAllObjects().Select(static item => item.ID));
        Assert.Equal(
            """{"ID":"tier","OwnerID":"group","Type":"PvpTierRequirement","IsGroup":0,"MinLevel":1,"MaxLevel":10}""",
            graph.ToJson()["Branches"]!["in>A"]!["Requirements"]!["group"]!["Requirements"]!["tier"]!.ToJsonString());
    }

    [Fact]
    public void A_cycle_is_a_fault()
    {
        // Two ways that meet again in B are no cycle; only a way that leads back to its own start
        // is.
        Assert.Null(Make("in>A", "in>B", "A>B", "B>out").FindFault());
        Assert.Equal("has a cycle through A", Make("in>A", "A>B", "B>A", "B>out").FindFault());
    }

    private static WorldMapRequirementGroup Group(MeetRequirementType type, params Requirement[] members) =>
        new() { ID = "group", RequirementType = type, Requirements = [.. members] };

    /// <summary>
    /// Each string serves as a branch's ID and names its two ends. Except also removes duplicates,
    /// so a node that appears in several branches is added once. Link comes last because it needs
    /// all nodes and branches.
    /// </summary>
    private static WorldMapGraph Make(params string[] branches)
    {
        var graph = new WorldMapGraph { EntryNode = new WorldMapEntryNode { ID = "in" }, ExitNode = new WorldMapExitNode { ID = "out" } };
        foreach (string id in branches.SelectMany(static branch => branch.Split('>')).Except(["in", "out"]))
            graph.AddNode(new WorldMapPveNode { ID = id });
        foreach (string branch in branches)
            graph.AddBranch(new WorldMapBranch { ID = branch, InNodeID = branch.Split('>')[0], OutNodeID = branch.Split('>')[1] });
        graph.Link();
        return graph;
    }

    private string Useable(WorldMapGraph graph) => string.Join(' ', graph.GetUseableNodes(m_Player).Select(static node => node.ID));
}
