/*
 * Builds a small test stage in code and puts a menu of tools beside it. Open sets the light, then
 * creates the camera, the floor and the crane, and last the menu, whose choices act on those
 * objects. The crane runs the tree from MakeTree: a tap sends it a Cue, the jump node waits for
 * that type, and MoveTrack moves the model. The camera's effect and its animation share the
 * material m_Flash, through which the animation reaches the screen.
 */
using Ironvale.Game.Act;
using Ironvale.Game.Island;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// Shows the tools for scenes that no game mode uses: a crane that is driven by a sequence tree, a floor of merged tiles and an animated
/// post effect, seen through the orthographic camera. Drag to pan, drag with the middle button to zoom, click to make the crane jump.
/// </summary>
public sealed class Workshop : IDeveloperScene
{
    private const int TILES = 12;
    private const float PANEL = 260;

    private readonly Material m_Flash = new("Post/Material");
    /// <summary>
    /// Null until LayFloor has run; the menu's handlers read it when they are clicked, by which
    /// time Open has set it.
    /// </summary>
    private Transform m_Floor = null!;

    public void Open()
    {
        IslandData island = IslandData.Load("ironvale");
        Daylight.Shine(island.Light, island.Sea);
        World.Create("Sun").Add<Sun>().Transform.Rotation = Maths.Euler(50, -30, 0);
        PostFXAnimation flash = AddCamera();
        LayFloor();
        ActTreeController crane = AddCrane();
        // AddCamera must have run by now, since it adds the manager that Get returns here. The
        // tap's position is ignored, so a tap anywhere makes the crane jump.
        TopDownOrthoManager.Get()!.onTap += _ => crane.SendParams(new Cue(crane.Object));

        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform menu = Kit.MakeMenu(Kit.AddCanvas("Workshop"), "Tools", Align.Left, PANEL);
        Kit.AddChoice(menu, "Merge the floor", () => MeshCombiner.CombineAllChildMeshes(m_Floor, compareMaterialName: false));
        Kit.AddChoice(menu, "Batch the floor", () => StaticBatcher.SetUpStaticBatching2(m_Floor.Object));
        Kit.AddChoice(menu, "Play the post effect", flash.Play);
        // AddMarker runs now, while the menu is built, and only ExportLevel waits for the click.
        // The marker is therefore visible to its guide from the start.
        Kit.AddChoice(menu, "Export the level", AddMarker().ExportLevel);
    }

    /// <summary>Turns left and right in turn, and jumps on cue.</summary>
    private static ActTree MakeTree()
    {
        const int LEFT = 1, RIGHT = 2, JUMP = 3;
        int[] nodes = [LEFT, RIGHT, JUMP];
        // The two turns cancel out: -45 degrees a second for 2 seconds is -90, and 90 for 1 second
        // brings the crane back. Both turning nodes have an opportunity to reach JUMP, whose
        // condition holds it back until a Cue arrives.
        return new ActTree
        {
            Name = "Crane",
            m_Nodes = [.. nodes.Select(static id => new Node { m_ID = id })],
            m_NodeLinks = [.. nodes.Select(static id => new NodeLink { m_ChildID = id })],
            m_Opportunities =
            [
                new() { m_FromID = LEFT, m_ToID = RIGHT, m_StartTime = -1 }, new() { m_FromID = LEFT, m_ToID = JUMP }, new()
                {
                    m_FromID = RIGHT, m_ToID = JUMP,
                },
            ],
            m_Conditions = [new EventCondition<Cue> { m_NodeID = JUMP }],
            m_Tracks =
            [
                new MoveTrack { m_NodeID = LEFT, m_EndTime = 2, m_Turn = -45 },
                new MoveTrack { m_NodeID = RIGHT, m_EndTime = 1, m_Turn = 90 },
                new MoveTrack { m_NodeID = JUMP, m_EndTime = .6f, m_Height = 3 },
            ],
        };
    }

    private static ActTreeController AddCrane()
    {
        SceneObject model = World.Copy(Resources.Find<Template>("Veh_Hauler_Model01")!);
        // Switched off before the controller is added, so that the controller has its tree when it
        // first becomes active. Switching off afterwards would run WhenDisabled, which destroys
        // it.
        model.Active = false;
        model.Transform.LocalScale = new Vector3(2);
        var controller = model.Add<Crane>();
        controller.m_Tree = MakeTree();
        model.Active = true;
        return controller;
    }

    /// <summary>An invisible object whose guide shows where exporting moves it.</summary>
    private static OnExportLevel AddMarker()
    {
        SceneObject marker = World.Create("Marker");
        marker.Transform.Position = new Vector3(8, .1f, -8);
        marker.Add<DebugSelectable>().m_Radius = 1.5f;
        var export = marker.Add<SetPositionOnExportLevel>();
        export.m_Position = new Vector3(8, .1f, 8);
        return export;
    }

    private PostFXAnimation AddCamera()
    {
        SceneObject rig = World.Create("Rig"), eye = World.Create("Camera");
        eye.Transform.SetParent(rig.Transform);
        // As far up as back, so the camera looks down at 45 degrees. The view is orthographic:
        // HalfHeight sets how much is seen, 24 units from top to bottom, and the distance doesn't.
        eye.Transform.Position = new Vector3(0, 60, -60);
        eye.Transform.LookAt(Vector3.Zero);
        Camera camera = eye.Add<Camera>();
        camera.IsMain = true;
        camera.Orthographic = true;
        camera.HalfHeight = 12;
        camera.Background = Color.Parse("3A6E7A");
        rig.Add<TopDownOrthoManager>();
        // Starts the effect at the value with which its curve begins and ends, so that it stays
        // out of sight until it is played.
        m_Flash.SetFloat("_Intensity", 0);
        eye.Add<PostEffect>().m_Material = m_Flash;
        var flash = eye.Add<PostFXAnimation>();
        flash.m_PostFXMaterial = m_Flash;
        flash.m_PostFXIntensity = Curve.Through((0, 0), (.3f, 1), (1, 0));
        flash.m_AnimationLength = 45;
        return flash;
    }

    private void LayFloor()
    {
        m_Floor = World.Create("Floor").Transform;
        Mesh[] tiles = [MakeTile(Color.Parse("CDBB8A")), MakeTile(Color.Parse("8A9A6B"))];
        for (int i = 0; i < TILES * TILES; i++)
        {
            (int row, int column) = Math.DivRem(i, TILES);
            SceneObject tile = World.Create("Tile");
            tile.Transform.SetParent(m_Floor);
            // Tiles extend 2 units from their corner, so columns 0 to 11 start at -12 to 10 and
            // the floor spans -12 to 12, centred on the origin.
            tile.Transform.Position = new Vector3((2 * column) - TILES, 0, (2 * row) - TILES);
            // Row plus column alternates in both directions, which gives a chequered floor. Tiles
            // of a colour share one mesh, and all share one material, so the colour has to be in
            // the vertices.
            tile.Add<MeshFilter>().Shared = tiles[(row + column) % 2];
            tile.Add<MeshRenderer>().SharedMaterial = Renderer.Standard;
        }
    }

    private static Mesh MakeTile(Color color)
    {
        var tile = new MeshCombiner.MeshSkeleton();
        foreach (Vector3 corner in new Vector3[] { new(0, 0, 0), new(0, 0, 2), new(2, 0, 2), new(2, 0, 0) })
            tile.Vertices.Add(new MeshVertex(corner, Vector3.UnitY, default, color, default, default));
        // Two triangles over the diagonal from corner 0 to corner 2. Their winding has to agree
        // with the upward normal; the reverse order would face the tile down.
        tile.Triangles.AddRange([0, 1, 2, 0, 2, 3]);
        return tile.GetMesh("Tile");
    }

    /// <summary>
    /// Carries nothing but its target; the type itself is the signal that EventCondition&lt;Cue&gt;
    /// looks for.
    /// </summary>
    private sealed class Cue(SceneObject target) : GOParams(target);

    /// <summary>A developer scene is unloaded without notice.</summary>
    private sealed class Crane : ActTreeController
    {
        protected override void WhenDisabled() => SafeDestroy();
    }

    private sealed class MoveTrack : GOTrack
    {
        /// <summary>Degrees a second.</summary>
        public float m_Turn;
        public float m_Height;

        protected override bool ForceMaster() => true;

        protected override bool OnUpdate(float timeSinceStart)
        {
            // Adds a share for each frame, so the turn builds up at the same rate whatever the
            // frame rate.
            Transform!.Rotation *= Maths.Euler(0, m_Turn * Time.Step, 0);
            // Sets the position outright, from half a sine wave: with a duration of .6 and a
            // height of 3, it is 0 at the start, 3 after .3 seconds and 0 again at the end. X and
            // Z become 0, so the crane stays at the origin.
            Transform.Position = Vector3.UnitY * m_Height * MathF.Sin(MathF.PI * timeSinceStart / GetDuration());
            return true;
        }
    }
}
