/*
 * Finds the game's route handlers by reflection and turns them into delegates, so that handling a
 * request costs a dictionary lookup and a call. The constructor scans the assembly once and fills
 * two tables, one for handlers that get a Request and one for anonymous handlers that get at most
 * a body. Find and FindAnonymous only read these tables afterwards.
 */
using System.Reflection;
using Microsoft.Extensions.DependencyInjection;

namespace Ironvale.Server;

/// <summary>Maps routes to handlers. It discovers them by their attributes, so a feature only has to add its class.</summary>
internal sealed class Router
{
    /// <summary>
    /// Looked up by name, so WithBody and Anonymous must stay static, non-public and without
    /// overloads; otherwise the lookup fails when this class is first used.
    /// </summary>
    private static readonly MethodInfo s_WithBody = typeof(Router).GetMethod(nameof(WithBody), BindingFlags.Static | BindingFlags.NonPublic)!;
    private static readonly MethodInfo s_Anonymous = typeof(Router).GetMethod(nameof(Anonymous), BindingFlags.Static | BindingFlags.NonPublic)!;

    private readonly Dictionary<string, Func<Request, BaseServerResponse?>> m_Handlers = [];
    private readonly Dictionary<string, Func<Fields, Task<BaseServerResponse>>> m_AnonymousHandlers = [];

    public Router(IServiceProvider services, ServerOptions options)
    {
        foreach (Type type in typeof(Router).Assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false }))
            Add(type, services, options);
    }

    /// <summary>
    /// Null for an unknown path, which includes the developer routes when the Developer option is
    /// off.
    /// </summary>
    public Func<Request, BaseServerResponse?>? Find(string path) => m_Handlers.GetValueOrDefault(path);

    public Func<Fields, Task<BaseServerResponse>>? FindAnonymous(string path) => m_AnonymousHandlers.GetValueOrDefault(path);

    private void Add(Type type, IServiceProvider services, ServerOptions options)
    {
        // Shared by the routes of one class and created at the first route that applies. A class
        // without such routes is therefore not constructed.
        object? feature = null;
        foreach (MethodInfo method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
        {
            foreach (HandlesAttribute mark in method.GetCustomAttributes<HandlesAttribute>())
            {
                if (!mark.ForDevelopers || options.Developer)
                    m_Handlers[mark.Path] = Bind(method, Feature());
            }

            if (method.GetCustomAttribute<HandlesAnonymousAttribute>() is { } open)
                m_AnonymousHandlers[open.Path] = BindAnonymous(method, Feature());
        }

        object Feature() => feature ??= ActivatorUtilities.CreateInstance(services, type);
    }

    /// <summary>
    /// The pattern matches exactly two parameters, and the type of the second becomes T. A handler
    /// with only a Request is bound directly; any signature that doesn't fit throws here, at
    /// startup.
    /// </summary>
    private static Func<Request, BaseServerResponse?> Bind(MethodInfo method, object feature) => method.GetParameters() is [_, var body]
        ? (Func<Request, BaseServerResponse?>)s_WithBody.MakeGenericMethod(body.ParameterType).Invoke(null, [method, feature])!
        : method.CreateDelegate<Func<Request, BaseServerResponse?>>(feature);

    private static Func<Request, BaseServerResponse?> WithBody<T>(MethodInfo method, object feature)
    {
        var handler = method.CreateDelegate<Func<Request, T, BaseServerResponse?>>(feature);
        // The body is parsed for each request before the handler runs, so a handler isn't entered
        // if parsing throws.
        return request => handler(request, request.Body.Read<T>());
    }

    private static Func<Fields, Task<BaseServerResponse>> BindAnonymous(MethodInfo method, object feature)
    {
        // Without a Request, the single parameter is the body itself; the remaining form takes no
        // parameters and ignores the fields.
        if (method.GetParameters() is [var body])
            return (Func<Fields, Task<BaseServerResponse>>)s_Anonymous.MakeGenericMethod(body.ParameterType).Invoke(null, [method, feature])!;
        var handler = method.CreateDelegate<Func<Task<BaseServerResponse>>>(feature);
        return _ => handler();
    }

    private static Func<Fields, Task<BaseServerResponse>> Anonymous<T>(MethodInfo method, object feature)
    {
        var handler = method.CreateDelegate<Func<T, Task<BaseServerResponse>>>(feature);
        return body => handler(body.Read<T>());
    }
}
