using System.Reflection;
using Microsoft.Extensions.DependencyInjection;

namespace Ironvale.Server;

/// <summary>Maps routes to handlers. It discovers them by their attributes, so a feature only has to add its class.</summary>
internal sealed class Router
{
    private readonly Dictionary<string, Func<Request, object?>> m_Handlers = [];
    private readonly Dictionary<string, Func<Fields, Task<object?>>> m_AnonymousHandlers = [];

    public Router(IServiceProvider services, ServerOptions options)
    {
        foreach (Type type in typeof(Router).Assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false }))
            Add(type, services, options);
    }

    public Func<Request, object?>? Find(string path) => m_Handlers.GetValueOrDefault(path);

    public Func<Fields, Task<object?>>? FindAnonymous(string path) => m_AnonymousHandlers.GetValueOrDefault(path);

    private void Add(Type type, IServiceProvider services, ServerOptions options)
    {
        object? feature = null;
        foreach (MethodInfo method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
        {
            foreach (HandlesAttribute mark in method.GetCustomAttributes<HandlesAttribute>())
            {
                if (!mark.ForDevelopers || options.Developer)
                    m_Handlers[mark.Path] = method.CreateDelegate<Func<Request, object?>>(Feature());
            }

            if (method.GetCustomAttribute<HandlesAnonymousAttribute>() is { } open)
                m_AnonymousHandlers[open.Path] = method.CreateDelegate<Func<Fields, Task<object?>>>(Feature());
        }

        object Feature() => feature ??= ActivatorUtilities.CreateInstance(services, type);
    }
}
