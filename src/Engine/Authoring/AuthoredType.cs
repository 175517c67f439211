using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>Cached reflection data for one class: its authored members, a factory and a copy method.</summary>
public sealed class AuthoredType
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, AuthoredType> s_Known = new();
    private static readonly TimeSpan s_LoadingPause = TimeSpan.FromMilliseconds(200);

    private static Task s_Compiling = Task.CompletedTask;

    private readonly Dictionary<string, AuthoredMember> m_ByName = [];
    private volatile Action<object, object, CopyContext>? m_Copy;
    private int m_IsCompiling;

    private AuthoredType(Type type)
    {
        Type = type;
        Members = [.. Lineage(type).SelectMany(OwnMembers).Select(member => new AuthoredMember(member))];
        foreach (AuthoredMember member in Members)
            m_ByName[member.Name] = member;
    }

    public Type Type { get; }

    /// <summary>Base class first, each class in declaration order.</summary>
    public IReadOnlyList<AuthoredMember> Members { get; }

    public static AuthoredType Of(Type type) => s_Known.GetOrAdd(type, static t => new AuthoredType(t));

    /// <summary>Examines the classes that a template, scene or data asset names, which takes long the first time. Can run on any thread.</summary>
    internal static void Prepare(ContentNode text)
    {
        foreach ((string key, ContentNode value) in text.Fields)
        {
            if (key is "type" or "asset" && Types.Find(value.Text, typeof(EngineObject)) is { } type)
                Of(type);
            Prepare(value);
        }

        foreach (ContentNode item in text.Items)
            Prepare(item);
    }

    public AuthoredMember? Find(string name) => m_ByName.GetValueOrDefault(name);

    /// <summary>Runs the constructor, so members that are not authored keep their defaults.</summary>
    internal object New()
    {
        CompileInBackground();
        return Activator.CreateInstance(Type, nonPublic: true)!;
    }

    internal void Copy(object from, object to, CopyContext copying)
    {
        if (m_Copy is { } copy)
        {
            copy(from, to, copying);
            return;
        }

        CompileInBackground();
        foreach (AuthoredMember member in Members)
            member.Set(to, CopyContext.IsPlain(member.Type) ? member.Get(from) : copying.Value(member.Get(from)));
    }

    /// <summary>What content creates is usually copied later, in the middle of play; until then the copy is compiled.</summary>
    private void CompileInBackground()
    {
        if (Interlocked.Exchange(ref m_IsCompiling, 1) != 0)
            return;
        lock (s_Known)
        {
            Task others = s_Compiling;
            s_Compiling = Task.Run(() => CompileAfter(others));
        }
    }

    /// <summary>Compiles one class after the other, and none while the player waits for a load.</summary>
    private async Task CompileAfter(Task others)
    {
        await others;
        while (Host.IsLoadingUrgent)
            await Task.Delay(s_LoadingPause);
        m_Copy = CompileCopy();
    }

    /// <summary>From the root base class down.</summary>
    internal static IEnumerable<Type> Lineage(Type type) =>
        type.BaseType == null ? [type] : Lineage(type.BaseType).Append(type);

    private static IEnumerable<MemberInfo> OwnMembers(Type type)
    {
        foreach (FieldInfo field in type.GetFields(OWN))
        {
            bool isAuthored = field.IsPublic ? !field.IsDefined(typeof(RunTimeAttribute)) : field.IsDefined(typeof(AuthoredAttribute));
            if (isAuthored && !field.IsInitOnly && !typeof(Delegate).IsAssignableFrom(field.FieldType))
                yield return field;
        }

        foreach (PropertyInfo property in type.GetProperties(OWN))
        {
            if (property.IsDefined(typeof(AuthoredAttribute)))
                yield return property;
        }
    }

    /// <summary>Compiles one method that assigns all members, without boxing plain values.</summary>
    private Action<object, object, CopyContext> CompileCopy()
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object)),
            copying = Expression.Parameter(typeof(CopyContext));
        IEnumerable<Expression> steps = Members.Select(member => Expression.Assign(member.On(to), Copied(member, from, copying)));
        Expression copyAll = Expression.IfThen(Expression.ReferenceNotEqual(from, Expression.Constant(null)), Expression.Block([.. steps, Expression.Empty()]));
        Action<object?, object?, CopyContext?> copy = Expression.Lambda<Action<object?, object?, CopyContext?>>(copyAll, from, to, copying).Compile();

        // The first call generates the machine code; without an object it does nothing else.
        copy(null, null, null);
        return copy;
    }

    private static Expression Copied(AuthoredMember member, Expression from, Expression copying)
    {
        Expression value = member.On(from);
        return CopyContext.IsPlain(member.Type)
            ? value
            : Expression.Convert(Expression.Call(copying, nameof(CopyContext.Value), null, Expression.Convert(value, typeof(object))), member.Type);
    }
}
