/*
 * Draws a node graph for one of two sample players and lets clicks advance it. Open loads the
 * graph and adds a button for each player, which swaps in a new context and redraws. A change to
 * m_Context must be followed by Draw, which throws the old map away and builds lines and nodes
 * again from the context. m_Graph and m_Ground have to be set before the first player is added,
 * because adding one already draws.
 */
using Ironvale.Game.Graph;
using Ironvale.Game.UI;
using GraphNode = Ironvale.Game.Graph.Node;

namespace Ironvale.Game.Developer;

/// <summary>Walks the map of the survival track as a newcomer or a veteran: a click completes a node that can be played.</summary>
public sealed class SurvivalMap : IDeveloperScene
{
    private static readonly Vector2 s_Step = new(186, 150);

    private WorldMapGraph m_Graph = null!;
    private WorldMapGraphContext m_Context = null!;
    private RectTransform m_Ground = null!;
    private RectTransform? m_Map;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        SurvivalComponent track = SurvivalComponentDB.Instance.GetValues()[0];
        m_Graph = AssetBundle.Find(NodeGraphLoader.BUNDLE_NAME)!.Load<WorldMapGraph>(track.GraphAssetName)!;
        m_Ground = Kit.AddGround(track.LocalizedTitle);
        AddPlayer("Newcomer", 24, static () => new WorldMapGraphContext(playerLevel: 2, hqLevel: 2, pvpTier: 1, []));
        AddPlayer("Veteran", 216, static () => new WorldMapGraphContext(playerLevel: 14, hqLevel: 9, pvpTier: 5, new() { ["Hero_Ottoline"] = 4 }));
    }

    /// <summary>
    /// Turns nested requirements into text such as "A 3+ and (B 2+ or C 5+)", calling itself for
    /// each group. Anything that isn't a group must be a WorldMapRequirement, or the cast throws;
    /// no requirements give an empty text.
    /// </summary>
    private static string Describe(IRequirementCollection owner) => string.Join(
        owner.RequirementType == MeetRequirementType.All ? " and " : " or ",
        owner.Requirements.Select(static requirement => requirement switch
        {
            RequirementGroup group => $"({Describe(group)})",
            _ => $"{requirement.ID} {((WorldMapRequirement)requirement).MinLevel}+",
        }));

    private void AddPlayer(string name, float x, Func<WorldMapGraphContext> create)
    {
        RectTransform button = Kit.Place(m_Ground, name, Align.LowerLeft, x, 24, 180, 54);
        Kit.MakeButton(button, "Secondary", Start);
        Kit.Label(button, name, Color.White);
        // Starts at once, so the player added last is the one on show after Open.
        Start();

        void Start()
        {
            // The context is made anew on each press, so nodes completed earlier don't carry over.
            m_Context = create();
            Draw();
        }
    }

    private void Draw()
    {
        World.Destroy(m_Map?.Object);
        m_Map = Kit.Over(m_Ground, "Map");
        foreach (Branch branch in m_Graph.GetBranches())
            DrawBranch(branch);
        HashSet<GraphNode> useable = [.. m_Graph.GetUseableNodes(m_Context)];
        foreach (GraphNode node in m_Graph.GetAllObjects().OfType<GraphNode>())
            DrawNode(node, useable.Contains(node));
    }

    private RectTransform Place(string name, Vector2 center, float width, float height)
    {
        RectTransform rect = Kit.Place(m_Map!, name, Align.Center, 0, 0, width, height);
        rect.AnchoredPosition = center;
        return rect;
    }

    private void DrawBranch(Branch branch)
    {
        // The bar is laid flat around its middle and then turned. Nodes at (0, 0) and (1, 1) end
        // up 186 and 150 apart, so it is 239 long and turned by about 39 degrees.
        Vector2 from = branch.InNode.GraphPosition2D * s_Step, to = branch.OutNode.GraphPosition2D * s_Step;
        RectTransform line = Place(branch.ID, (from + to) / 2, Vector2.Distance(from, to), 4);
        line.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(to.Y - from.Y, to.X - from.X));
        line.Object.Add<Image>().Color = branch.MeetsRequirements(m_Context) ? Skin.Inks.Muted : Prices.NotEnoughRed;
        Kit.Write(Place("Requirements", (from + to) / 2, 300, 24), Describe(branch), "Strong", 16, align: Align.Center).Object.Add<TextOutline>();
    }

    /// <summary>A node that is not ruled out but can't be reached yet is shown as incomplete.</summary>
    private void DrawNode(GraphNode node, bool isUseable)
    {
        NodeState state = m_Context.GetNodeState(node) is NodeState.Useable && !isUseable ? NodeState.Incomplete : m_Context.GetNodeState(node);
        // A node type without a look for this state borrows that of WorldMapCustomNode, which must
        // then have one.
        Template look = m_Graph.GetPrefabForState(node.GetType(), state) ?? m_Graph.GetPrefabForState<WorldMapCustomNode>(state)!;
        SceneObject shown = World.Copy(look, Place(node.ID, node.GraphPosition2D * s_Step, 0, 0));
        shown.GetBelow<Text>()!.Value = node.ID;
        shown.Get<Button>()!.Clicked.Add(() =>
        {
            if (!isUseable)
                return;
            // Completing a node can change what others allow, so the whole map is drawn again.
            m_Context.SetNodeComplete(m_Graph, node);
            Draw();
        });
    }
}
