namespace Ironvale.Engine;

/// <summary>
/// Builds object trees from template and scene files. All objects of a file are created before any value is set, so forward references and
/// circular references between templates work.
/// </summary>
public sealed class TemplateReader
{
    private readonly IContent m_Content;
    private readonly TemplatePlanner m_Planner;
    private readonly ContentReader m_Values;
    private readonly TransformReader m_Places;
    private readonly Queue<(ObjectPlan Plan, SceneObject Object)> m_Unfilled = [];

    public TemplateReader(IContent content)
    {
        m_Content = content;
        m_Planner = new TemplatePlanner(content);
        m_Values = new ContentReader(content);
        m_Places = new TransformReader(m_Values);
    }

    /// <summary>Creates the objects of a template; call <see cref="Fill"/> afterwards.</summary>
    public Template ReadTemplate(ContentNode file) => new(Create(m_Planner.ReadFile(file, new Scope())));

    /// <summary>Creates the root objects of a scene; call <see cref="Fill"/> afterwards.</summary>
    public List<SceneObject> ReadScene(ContentNode file)
    {
        ContentNode objects = file["objects"] ?? throw file.Error("\"objects\" is missing: the list of the scene's root objects");
        var scope = new Scope();
        foreach (ContentNode root in objects.AsList())
            scope.Roots.Add(Create(m_Planner.ReadObject(root, scope)));
        return scope.Roots;
    }

    /// <summary>Assigns the values of everything read since the last call.</summary>
    public void Fill()
    {
        // Assigning a value may load another template, which extends the queue.
        while (m_Unfilled.TryDequeue(out (ObjectPlan Plan, SceneObject Object) next))
            Fill(next.Plan, next.Object);
    }

    private SceneObject Create(ObjectPlan plan)
    {
        var made = new SceneObject(plan.Name, plan.HasRectangle ? NewRectangle() : new Transform())
        {
            Active = plan.Active,
            Layer = plan.Layer,
            Tag = plan.Tag,
        };
        foreach (Scope scope in plan.RootOf)
            scope.Root = made;
        foreach ((Scope scope, string id) in plan.Ids)
            scope.Ids[id] = made;
        foreach (ComponentPlan component in plan.Components)
            Attach(component, made);
        foreach (ObjectPlan child in plan.Children)
            made.Transform.Adopt(Create(child).Transform);
        m_Unfilled.Enqueue((plan, made));
        return made;
    }

    private static Transform NewRectangle() =>
        (Transform)AuthoredType.Of(Types.Find("RectTransform", typeof(Transform))!).New();

    private static void Attach(ComponentPlan plan, SceneObject owner)
    {
        var component = (Component)AuthoredType.Of(plan.Type).New();
        owner.Attach(component);
        if (plan.Id != null)
            plan.Scope.Ids[plan.Id] = component;
    }

    private void Fill(ObjectPlan plan, SceneObject made)
    {
        foreach (PlannedValue value in plan.Place)
            m_Content.Try(() => m_Places.Set(made.Transform, value));
        for (int i = 0; i < plan.Components.Count; i++)
        {
            foreach ((string member, ContentNode value, Scope scope) in plan.Components[i].Values)
                m_Values.Set(made.Components[i + 1], member, value, scope);
        }
    }
}
