global using System.Numerics;
global using Engine;
global using Engine.Scene;
global using R3;
global using Quorvane.Core;
global using Quorvane.Backend;
global using Quorvane.Localisation;
